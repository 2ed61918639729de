/*
 * Drives the figure's animation, the flash of the bar and the speech bubble. SetTrigget clears the
 * three triggers before it sets one; BarFlash starts a tween that OnBarEffectFinished turns round
 * and then ends; Speak picks a line for the present state.
 */
namespace Tervik.Town.Magic;

// How he looks and what he says.
partial class UITapTapPanel
{
    [Designer] SceneObject DialogBubble = null!;
    [Designer] Text DialogText = null!;

    /// <summary>What he may say while there is magic, when there is none, and when a video brings some.</summary>
    [Designer] StringLocale[] MessageTap = [];
    [Designer] StringLocale[] MessageNoMagic = [];
    [Designer] StringLocale[] MessageVideo = [];

    [Designer] Animator CharAnimator = null!;
    [Designer] ParticleSystem? TapEffect;

    /// <summary>Flashes with every tap.</summary>
    [Designer] Image BarImage = null!;
    [Designer] TweenColor BarEffect = null!;

    public void SetTrigget(int trigger)
    {
        ResetAllTriggers();
        CharAnimator.SetTrigger(trigger);
    }

    public void ResetAllTriggers()
    {
        CharAnimator.ResetTrigger(triggerMagic);
        CharAnimator.ResetTrigger(triggerFailed);
        CharAnimator.ResetTrigger(triggerHappy);
    }

    public void BarFlash()
    {
        BarImage.Material = Materials.Get(MaterialType.UIAdditive);
        BarEffect.ResetToBeginning();
        BarEffect.PlayForward();
    }

    public void OnBarEffectFinished()
    {
        // Runs twice a flash: the end of the forward run starts the way back, and the end of that
        // removes the additive material and the tint.
        if (BarEffect.IsForward)
        {
            BarEffect.PlayReverse();
            return;
        }
        (BarImage.Material, BarImage.Color) = (null, Color.White);
    }

    void Speak(bool hasMagic)
    {
        // VideoButton must already be switched for the present state, as its being on chooses
        // between the two sets without magic.
        var lines = hasMagic ? MessageTap : VideoButton.SceneObject.IsOn ? MessageVideo : MessageNoMagic;
        DialogBubble.IsOn = OnTap != null && lines.Length > 0 && !UITutorialInterface.IsOpen();
        if (DialogBubble.IsOn)
            DialogText.Value = Chance.Pick(lines).Text ?? "";
    }

    void FallSilent(UITutorialInterface teacher) => DialogBubble.IsOn = false;
}
