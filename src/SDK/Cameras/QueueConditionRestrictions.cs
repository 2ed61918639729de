/*
 * Tests the camera's static restriction flags afresh at each read, and hears of their changes only
 * while subscribed.
 */
namespace Tervik.SDK.Cameras;

/// <summary>Holds while the interface is not restricted.</summary>
public sealed class QueueConditionRestrictions : Delay.Condition
{
    public override bool IsValid => (GameCamera.currentRestrictions & GameCamera.Restrictions.UI) == 0;

    public override void Subscribe() => GameCamera.OnUpdateRestrictions += CallConditionModified;

    /// <summary>
    /// Without this the static event would keep the condition reachable.
    /// </summary>
    public override void Unsubscribe() => GameCamera.OnUpdateRestrictions -= CallConditionModified;
}
