/*
 * Works out how much experience the player lacks for the chosen goal, adds it as an item and
 * completes the action. If nothing is missing it completes at once; with WaitForAnim and a shown
 * bar, completion is left to OnAnimationEnd.
 */
namespace Tervik.World.Levels;

/// <summary>Gives the player experience, and may wait until its bar has filled.</summary>
[StageName("Player/GiveEXP")]
public sealed class TutorialActionGiveExp : TutorialAction
{
    public enum Type { ExactValue, ToLevel, ToNextLevel, ToPercentage, ToExactValue }

    [Designer] Type GiveType { get; set; } = Type.ToNextLevel;
    [Designer] int Level { get; set; } = -1;

    /// <summary>An amount, or a percentage of what the level takes.</summary>
    [Designer] int GiveExp { get; set; }
    [Designer] bool WaitForAnim { get; set; } = true;

    protected override void Begin()
    {
        var missing = GetMissing(Player.Current, PlayerItems.Current.Experience.Count);
        if (missing > 0)
        {
            PlayerItems.Current.AddItem(Item.ExperienceID, missing, null, ProcessMethod.NoCheck, DisplayType.Normal);
            if (WaitForAnim && UIExpSlider.IsShown)
            {
                UIExpSlider.OnAnimationEnd += Complete;
                return;
            }
        }
        Complete();
    }

    /// <summary>
    /// The event is static, so a handler left behind would call Complete again after later gains.
    /// </summary>
    protected override void End() => UIExpSlider.OnAnimationEnd -= Complete;

    /// <summary>
    /// ToPercentage adds held back to get the whole level: with 50 of 200 held and GiveExp 50, (150
    /// + 50) * 0.5 - 50 gives 50.
    /// </summary>
    double GetMissing(Player player, double held) => GiveType switch
    {
        Type.ExactValue => GiveExp,
        Type.ToLevel => player.ExpNeedToLevel(Level),
        Type.ToNextLevel => player.ExpNeedToLevel(),
        Type.ToPercentage => Math.Round((player.ExpNeedToLevel() + held) * (GiveExp / 100f)) - held,
        _ => GiveExp - held,
    };
}
