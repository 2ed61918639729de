namespace Tervik.SDK.WorldBubbles;

/// <summary>Makes a bubble answer to taps. Without an action of its own it leaves them to what it floats over.</summary>
public sealed class BubbleButton : Bubble, IClickHandler
{
    [Designer(Names = typeof(AudioClip))] string soundReaction = "";

    public Action? onClick { get; set; }

    public override void OnTap()
    {
        if (onClick != null)
            onClick();
        else
            Transform.Parent?.GetInParents<IClickable>()?.OnTap();
        if (soundReaction != "")
            AudioController.Play(soundReaction, 1);
    }

    public void OnPointerClick(PointerEvent pointer) => OnTap();
}

public static class ExBubbleButton
{
    /// <summary>Has a tap on a bubble do one more thing.</summary>
    public static BubbleButton? AddOnClick(this Bubble? bubble, Action? onClick)
    {
        if (!bubble.IsAlive())
            return null;
        var button = bubble.SceneObject.Add<BubbleButton>();
        button.onClick = onClick;
        return button;
    }
}
