namespace Tervik.World.MapObjects;

/// <summary>Decides whether the targets can be tapped, until the script ends.</summary>
[StageName("Entities/SetClickable")]
public sealed class TutorialActionSetClickable : TutorialActionAtOnce
{
    public enum ClickType : byte { No, Yes, Reset }

    static readonly RootScope<HashSet<ComponentMapObjectData>> users = new((root, places) =>
    {
        foreach (var place in places)
            place.IsClickableReset(root);
    });

    [Designer] ClickType IsClickable { get; set; }

    /// <summary>Whoever has the highest one decides.</summary>
    [Designer] byte Priority { get; set; } = 5;

    /// <summary>A script has one say on each thing; its last word counts.</summary>
    internal static void Vote(TutorialStage stage, ClickType vote, byte priority)
    {
        var places = users.Open(stage.Root, () => []);
        foreach (var target in stage.Targets)
            if (target.GetData<ComponentMapObjectData>() is not { } place)
                continue;
            else if (vote == ClickType.Reset)
            {
                place.IsClickableReset(stage.Root);
                places.Remove(place);
            }
            else
            {
                place.IsClickableSet(stage.Root, vote == ClickType.Yes, priority);
                places.Add(place);
            }
    }

    protected override void Act() => Vote(this, IsClickable, Priority);
}
