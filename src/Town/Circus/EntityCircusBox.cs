namespace Tervik.Town.Circus;

/// <summary>A box before the circus, with what has to go into it. A tap fills it.</summary>
public sealed class EntityCircusBox : Component, IClickable
{
    static readonly int idIsVisible = NameHash.Of("IsVisible"), idIsLoaded = NameHash.Of("IsLoaded");

    [Designer] PortBubble bubble = null!;
    [Designer] Animator anim = null!;

    public EntityCircusView Owner { get; set; } = null!;
    public QuestInfo? Quest { get; private set; }

    public bool IsVisible { set => anim.SetBool(idIsVisible, value); }

    /// <summary>Shows what is asked for; nothing for null.</summary>
    public void Show(QuestInfo? task)
    {
        Quest = task;
        IsVisible = task != null && !Owner.Owner!.IsAllComplete;
        SceneObject.IsOn = task != null;
        if (task == null)
            return;
        anim.SetBool(idIsLoaded, task.IsComplete);
        if (task.IsComplete)
            bubble.Active = false;
        else
            bubble.Init(task.Tasks[0], OnTap);
    }

    public void OnTap()
    {
        if (Quest is { IsComplete: false } && Player.IsCurrent(Player.Active))
            Owner.Owner!.CompleteTask(Quest, true, true);
    }
}
