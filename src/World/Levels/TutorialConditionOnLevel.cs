namespace Tervik.World.Levels;

/// <summary>Waits until the player has reached a level, and perhaps until he has seen it.</summary>
[StageName("Conditions/OnLevel")]
public sealed class TutorialConditionOnLevel : TutorialCondition
{
    [Designer] int Level { get; set; } = 1;
    [Designer] bool WaitForAnimation { get; set; } = true;

    protected override bool Holds() => Player.Current.level >= Level;

    protected override void Subscribe()
    {
        if (WaitForAnimation)
            UIExpSlider.OnAnimationEnd += Check;
        else
            Player.OnLevelUp += OnLevelUp;
    }

    protected override void Unsubscribe()
    {
        UIExpSlider.OnAnimationEnd -= Check;
        Player.OnLevelUp -= OnLevelUp;
    }

    void OnLevelUp(Player player) => CompleteIf(player.IsCurrent() && Holds());
}
