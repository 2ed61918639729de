namespace Tervik.SDK.GUI;

/// <summary>A window that belongs to the player's own town. It stays closed in any other, whoever asks for it and however late.</summary>
public interface IHomeWindow;
