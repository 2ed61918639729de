/*
 * Each button stands for one frame rate, which ApplyFPS gives to the GameCamera. The enabled
 * buttons share a static list, so that a click on one also takes the mark off the one chosen
 * before.
 */
namespace Tervik.Town.Settings;

/// <summary>Chooses how many frames a second are drawn.</summary>
public sealed class FPSSetButton : Component
{
    static readonly List<FPSSetButton> activeButtons = new(4);

    [Designer] Button Button = null!;

    /// <summary>As many as are good for the moment when below 1.</summary>
    [Designer] int TargetFPS = -1;

    [Designer] SceneObject ActiveMark = null!;

    static FPSSetButton() => Statics.OnReset(activeButtons.Clear);

    public void ApplyFPS()
    {
        if (GameCamera.Instance.IsAlive())
            GameCamera.Instance.TargetFPS = TargetFPS;
        foreach (var button in activeButtons)
            button.RefreshTick();
    }

    /// <summary>
    /// Without a camera the left side is null, which equals no number, so the mark is off.
    /// </summary>
    public void RefreshTick() => ActiveMark.IsOn = GameCamera.Instance.OrNull()?.TargetFPS == TargetFPS;

    protected override void OnEnable()
    {
        Button.Clicked.Raised += ApplyFPS;
        activeButtons.Add(this);
        RefreshTick();
    }

    protected override void OnDisable()
    {
        Button.Clicked.Raised -= ApplyFPS;
        activeButtons.Remove(this);
    }
}
