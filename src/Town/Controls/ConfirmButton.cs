namespace Tervik.Town.Controls;

/// <summary>A button after whose press the floating message has served its purpose.</summary>
public sealed class ConfirmButton : Button
{
    public enum Modes : byte { Normal, Wait }

    [Designer] ModeSwitcher? modeSwitcher;
    [Designer] Animator? animator;

    /// <summary>Whether buttons ask for a second press. None does.</summary>
    public static bool NeedConfirmGlobal => false;

    public Modes Mode
    {
        get;
        set
        {
            field = value;
            if (modeSwitcher != null)
                modeSwitcher.Mode = (int)value;
        }
    }

    public override void OnPointerClick(PointerEvent pointer)
    {
        base.OnPointerClick(pointer);
        SoaringText.Hide();
        Reset();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        modeSwitcher ??= Get<ModeSwitcher>();
        animator ??= Get<Animator>();
        Reset();
    }

    void Reset()
    {
        Mode = Modes.Normal;
        animator?.SetBool("isWait", false);
    }
}
