/*
 * Holds one on/off state that a click flips through IsChecked, whose setter stores it, switches
 * the mark and then calls Changed.
 */
namespace Tervik.Engine.UI;

/// <summary>A check box: each click turns it on or off.</summary>
public sealed class Toggle : Control, IClickHandler
{
    bool isChecked;

    /// <summary>Shown while it is on.</summary>
    [Designer] public SceneObject? Mark { get; set; }

    [Designer]
    public bool IsChecked
    {
        get => isChecked;
        set
        {
            if (isChecked == value)
                return;
            isChecked = value;
            ShowMark();
            // An inactive toggle still takes the new state and mark, but tells nobody.
            if (IsActive)
                Changed?.Invoke(value);
        }
    }

    public Action<bool>? Changed { get; set; }

    public void OnPointerClick(PointerEvent pointer)
    {
        if (CanBeUsed)
            IsChecked = !IsChecked;
    }

    /// <summary>
    /// Assigning Mark does not switch it, so enabling brings it in line.
    /// </summary>
    protected internal override void OnEnable() => ShowMark();

    void ShowMark()
    {
        if (Mark.IsAlive())
            Mark.IsOn = isChecked;
    }
}
