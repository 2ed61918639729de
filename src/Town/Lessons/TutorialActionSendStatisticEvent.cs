/*
 * Hands the designer's eventName to Statistics as a StatEvent.EVENT each time the stage acts.
 */
namespace Tervik.Town.Lessons;

/// <summary>Tells how far players come.</summary>
[StageName("Statistic/SendEvent")]
public sealed class TutorialActionSendStatisticEvent : TutorialActionAtOnce
{
    [Designer] string eventName = "";

    protected override void Act() => Statistics.SetEvent(StatEvent.EVENT, eventName);
}
