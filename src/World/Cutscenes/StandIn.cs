namespace Tervik.World.Cutscenes;

/// <summary>Stands in a scene where the player has something of a kind, which can so take its place without moving.</summary>
public sealed class StandIn : Component
{
    [Designer] EntityData entity = null!;

    protected override void OnEnable()
    {
        if (PlayerEntities.Current?.GetEntity(entity) is { } known)
            Transform.Position = known.ViewObjectWorldPosition;
    }
}
