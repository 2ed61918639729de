namespace Tervik.Town.Controls;

/// <summary>A box that a tap ticks or clears.</summary>
public sealed class CheckBoxButton : Component, IClickHandler
{
    [Designer] Image checkImage = null!;

    /// <summary>The player has tapped it.</summary>
    public event Action<bool>? OnChange;

    public bool Active { get => checkImage.IsEnabled; set => checkImage.IsEnabled = value; }

    public void OnPointerClick(PointerEvent pointer)
    {
        Active = !Active;
        OnChange?.Invoke(Active);
    }
}
