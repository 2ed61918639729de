/*
 * Check turns the subclass's answers from IsIdle and IsWorking into the bubble and the animator's
 * flag. It runs at the start, when the bubble's group is shown, and whenever OnChange is called
 * for the owner.
 */
namespace Tervik.Town.Recipes;

/// <summary>Shows whether work is done somewhere, with a bubble while there is none.</summary>
public abstract class WorkView<T> : ViewOf<T> where T : class
{
    static readonly int On = NameHash.Of("on");

    [Designer] Animator? anim;
    [Designer] BubbleType FreeBubbleType = BubbleType.Zzz;

    Bubble? freeBubble;

    [Designer] protected bool useBubble { get; set; }

    protected abstract bool IsIdle(T owner);

    protected abstract bool IsWorking(T owner);

    protected override void OnStart() => Check();

    protected void AddBubble(BubbleNode node)
    {
        var group = node.GroupAdd(FreeBubbleType, 0, true);
        freeBubble = group.AddPrefab(FreeBubbleType);
        group.OnShow += _ => Check();
    }

    protected void OnChange(T changed)
    {
        // Compares references, so news about an equal but different object is ignored.
        if (changed == Owner)
            Check();
    }

    protected void Check()
    {
        if (Owner == null)
            return;
        freeBubble.OrNull()?.SceneObject.IsOn = useBubble && IsIdle(Owner);
        anim?.SetBool(On, IsWorking(Owner));
    }
}
