namespace Tervik.SDK.Objects;

/// <summary>Something in the world that the player can tap.</summary>
public interface IClickable
{
    void OnTap();
}
