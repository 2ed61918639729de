namespace Tervik.SDK;

/// <summary>Does whatever a designer bound to a look.</summary>
public sealed class ModeSwitcherEvent : ModeSwitcher.SwitchData
{
    [Designer] public Signal OnMode { get; private set; } = new();

    /// <summary>Whether it happens again when the same look is chosen once more.</summary>
    [Designer] public bool IsSoft { get; set; }

    public override bool AlwaysUpdate => IsSoft;

    public override void Apply(bool isDefault) => OnMode.Raise();
}
