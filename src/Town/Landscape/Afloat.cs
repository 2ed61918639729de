namespace Tervik.Town.Landscape;

/// <summary>Keeps its object at a height above the water, wherever that lies.</summary>
public sealed class Afloat : Component
{
    [Designer] float height;

    protected override void OnStart() => Transform.Position = Transform.Position.SetY(Shore.SeaLevel + height);
}
