namespace Tervik.Town.Gifts;

/// <summary>Keeps its object upright, however what carries it turns.</summary>
public sealed class LookDown : Component
{
    public void Apply() => Transform.Rotation = Quaternion.Identity;

    protected override void OnStart() => Apply();
    protected override void OnLateFrame() => Apply();
}
