namespace Tervik.Town.Controls;

/// <summary>A switch between off and on that slides from one to the other.</summary>
public sealed class ToggleSlider : ModeSwitcher
{
    const string nameIsOnBool = "isOn";

    [Designer] Animator animator = null!;

    protected override void OnEnable()
    {
        OnSetMode -= RefreshAnimator;
        OnSetMode += RefreshAnimator;
        // Everything may look different by now, and everybody is to know.
        Refresh(isSoft: false);
        Mode = Mode;
    }

    void RefreshAnimator(int mode) => animator.SetBool(nameIsOnBool, mode == 1);
}
