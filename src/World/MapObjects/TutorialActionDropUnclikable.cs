namespace Tervik.World.MapObjects;

/// <summary>Forgets the entities among the targets that can't be tapped.</summary>
[StageName("Targets/DropUnclickable")]
public sealed class TutorialActionDropUnclikable : TutorialActionAtOnce
{
    protected override void Act()
    {
        Targets.RemoveAll(target => target.GetData<ComponentMapObjectData>() is not { IsClickable: true });
        GameCamera.UpdateRestrictions(TargetsKey);
    }
}
