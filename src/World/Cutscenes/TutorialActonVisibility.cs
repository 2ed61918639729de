/*
 * Creates or destroys the targets' views. With Forced it also keeps a set of hidden entities for
 * each script root, and Refresh attaches Refuse to an entity while such a set holds it, which
 * makes ViewObjectCreate return null.
 */
namespace Tervik.World.Cutscenes;

/// <summary>Hides the targets or shows them again.</summary>
[StageName("Entities/SetVisible")]
public sealed class TutorialActonVisibility : TutorialActionAtOnce
{
    static readonly RootScope<HashSet<EntityBase>> users = new((_, hidden) =>
    {
        foreach (var entity in hidden)
        {
            // Must come before ViewObjectCreate, which a Refuse still attached would stop.
            Refresh(entity);
            entity.ViewObjectCreate();
        }
    });

    [Designer] bool IsVisible { get; set; }

    /// <summary>Whether nobody else can show them until the script ends.</summary>
    [Designer] bool Forced { get; set; }

    protected override void Act()
    {
        foreach (var target in Targets)
        {
            if (Forced && IsVisible)
                users.Find(Root)?.Remove(target);
            else if (Forced)
                users.Open(Root, () => []).Add(target);
            // Reads the sets, so it has to follow the change made to them above.
            if (Forced)
                Refresh(target);
            if (IsVisible)
                target.ViewObjectCreate();
            else
                target.ViewObjectDestroy();
        }
    }

    static void Refresh(EntityBase entity)
    {
        // Taking it off first leaves at most one Refuse attached, however often this runs.
        entity.OnThisVisibilityConfirm -= Refuse;
        if (users.All.Any(hidden => hidden.Contains(entity)))
            entity.OnThisVisibilityConfirm += Refuse;
    }

    static bool Refuse(EntityBase entity) => false;
}
