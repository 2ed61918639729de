using System.Globalization;

namespace Tervik.Town.Gifts;

/// <summary>A part of the prize wheel. One of them is lit: the one under the pointer.</summary>
public sealed class UIRouletteSector : Component
{
    public enum Modes { Off, On }

    [Designer] Image icon = null!;
    [Designer] Text text = null!;
    [Designer] LookDown lookDownLock = null!;

    /// <summary>Has a look for each of <see cref="Modes"/>.</summary>
    [Designer] ModeSwitcher mode = null!;

    static UIRouletteSector() => Statics.OnReset(() => CurrentlySelected = null);

    public static UIRouletteSector? CurrentlySelected
    {
        get;
        set
        {
            field.OrNull()?.mode.Mode = (int)Modes.Off;
            field = value;
            value?.mode.Mode = (int)Modes.On;
        }
    }

    public Item? myItem { get; private set; }

    public void Init(Item newItem) => (myItem, icon.Sprite, text.Value) = (newItem, newItem.Icon, newItem.Count.ToString(CultureInfo.InvariantCulture));

    public void UpdateLook() => lookDownLock.Apply();

    public Vector3 Center() => Transform.Position;
}
