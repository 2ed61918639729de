/*
 * Derived buttons set their picture or text first, then call the shared Init, which wires the
 * click; Deinit unhooks it before the base cleans up.
 */
namespace Tervik.Town.Controls;

/// <summary>A button in a list, for one action.</summary>
public abstract class SimpleButton : GUIItem
{
    [Designer] Button? button;

    public override void Deinit()
    {
        button?.Clicked.Clear();
        base.Deinit();
    }

    protected void Init(Action? onClick)
    {
        button ??= Get<Button>()!;
        // If Init runs again on the same button, one press would otherwise run the earlier actions
        // too.
        button.Clicked.Clear();
        button.Clicked.Raised += () => onClick?.Invoke();
        base.Init();
    }
}

public sealed class SimpleImageButton : SimpleButton
{
    [Designer] Image? image;

    public void Init(Action? onClick, Sprite? image)
    {
        this.image?.Sprite = image;
        Init(onClick);
    }
}

public sealed class SimpleTextButton : SimpleButton
{
    [Designer] Text? text;

    public void Init(Action? onClick, string? text)
    {
        this.text?.Value = text ?? "";
        Init(onClick);
    }
}
