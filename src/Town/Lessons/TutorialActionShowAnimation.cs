/*
 * Begin opens the training window and completes when it closes, or at once if it doesn't open; End
 * drops the subscription and the camera permission.
 */
namespace Tervik.Town.Lessons;

/// <summary>Shows the player how something is done, and waits until he has seen it.</summary>
[StageName("Windows/ShowAnimation")]
public sealed class TutorialActionShowAnimation : TutorialAction
{
    UITraningAnimation? window;

    [Designer] TraningAnimationEnum typeAnim { get; set; } = TraningAnimationEnum.sowFields;
    [Designer] bool CanSkip { get; set; }

    protected override void Begin()
    {
        window = GUIManager.GetWindow<UITraningAnimation>();
        if (window != null)
        {
            GameCamera.Allow(this, GameCamera.Restrictions.None, [window.Ok.SceneObject]);
            window.PlayAnim(typeAnim, CanSkip);
            window.OnThisClosed += Complete;
        }
        // PlayAnim may leave the window shut, and then no closing would ever complete the stage.
        if (window is { IsOpened: true })
            return;
        Warn($"{typeAnim} can't be shown now");
        Complete();
    }

    protected override void End()
    {
        // Otherwise a later closing of the window would complete this stage again.
        window?.OnThisClosed -= Complete;
        window = null;
        GameCamera.Disallow(this);
    }
}
