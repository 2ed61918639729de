namespace Tervik.World.Windows;

/// <summary>Waits until the player has clicked one of the targets on the interface, which stay usable meanwhile.</summary>
[StageName("Conditions/UIClicked")]
public sealed class TutorialConditionClickUI : TutorialCondition
{
    /// <summary>Lets the click have its effect first.</summary>
    const float Pause = 0.04f;

    readonly List<ClickListener> triggers = [];

    protected override void Subscribe()
    {
        GameCamera.Allow(this, GameCamera.Restrictions.None, UITargets);
        foreach (var target in UITargets)
            if (target.IsAlive())
            {
                var trigger = target.Add<ClickListener>();
                trigger.Clicked += _ => CompleteDelayed(Pause);
                triggers.Add(trigger);
            }
    }

    protected override void Unsubscribe()
    {
        foreach (var trigger in triggers)
            if (trigger.IsAlive())
                trigger.DestroyNow();
        triggers.Clear();
        GameCamera.Disallow(this);
    }
}
