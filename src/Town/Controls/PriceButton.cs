using System.Globalization;

namespace Tervik.Town.Controls;

/// <summary>The face of a button that costs something, or nothing this time.</summary>
public sealed class PriceButton : Component
{
    public enum Modes : byte { Free, Price }

    [Designer] ModeSwitcher mode = null!;
    [Designer] Text price = null!;

    public Modes Mode { get => (Modes)mode.Mode; set => mode.Mode = (int)value; }

    public void SetPrice(int value) => price.Value = value.ToString(CultureInfo.InvariantCulture);
}
