namespace Tervik.SDK.Pointers;

/// <summary>A hand that taps its target, or presses and moves along its stops, again and again.</summary>
public sealed class TutorialHand : FloatingElement
{
    /// <summary>Stops in a second.</summary>
    const float Speed = 1.5f;

    /// <summary>How long before the way the hand presses, and how long before its end it lets go, in stops.</summary>
    const float Hold = 0.1f;

    [Designer] Image img = null!;
    [Designer] Sprite spriteNormal = null!;
    [Designer] Sprite spritePressed = null!;

    /// <summary>Shows and hides the hand at either end of its way.</summary>
    [Designer] TweenAlpha tweener = null!;

    protected override void OnEnable()
    {
        base.OnEnable();
        tweener.ResetToBeginning();
        Run(Animate());
    }

    IEnumerator Animate()
    {
        while (true)
        {
            img.Sprite = spriteNormal;
            CurrentTarget = 0;
            tweener.PlayForward();
            while (tweener.IsEnabled)
                yield return null;
            img.Sprite = spritePressed;
            for (var place = -Hold; place <= TargetCount - 1 + Hold; place += Speed * Time.Delta)
            {
                CurrentTarget = place;
                yield return null;
            }
            img.Sprite = spriteNormal;
            tweener.PlayReverse();
            while (tweener.IsEnabled)
                yield return null;
        }
    }
}
