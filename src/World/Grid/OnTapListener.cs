namespace Tervik.SDK.World;

/// <summary>Lets a designer say what happens when its object is tapped.</summary>
public sealed class OnTapListener : Component, IClickable
{
    [Designer] Signal OnTap = new();

    void IClickable.OnTap() => OnTap.Raise();
}
