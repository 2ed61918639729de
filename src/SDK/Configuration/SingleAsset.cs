namespace Tervik.SDK.Configuration;

/// <summary>An asset of which the game has exactly one, listed by the <see cref="DataManager"/>.</summary>
public abstract class SingleAsset : Asset;
