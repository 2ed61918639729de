namespace Tervik.Engine.UI;

/// <summary>Fades, freezes or lets through everything on and below its object.</summary>
public sealed class CanvasGroup : Component, ITinted
{
    [Designer] public float Alpha { get; set; } = 1;

    /// <summary>Whether buttons and other controls react.</summary>
    [Designer] public bool IsInteractable { get; set; } = true;

    /// <summary>Whether the pointer is caught; otherwise it reaches what lies behind.</summary>
    [Designer] public bool CatchesPointer { get; set; } = true;

    /// <summary>Fading the object fades the group.</summary>
    Color ITinted.Color { get => new(1, 1, 1, Alpha); set => Alpha = value.A; }

    internal CanvasGroup? Outer { get; set; }

    /// <summary>The alpha with that of all groups around it.</summary>
    internal float TotalAlpha { get; private set; } = 1;

    internal bool LetsPointerThrough => !CatchesPointer || Outer is { LetsPointerThrough: true };

    /// <summary>Groups are refreshed from the outside in.</summary>
    internal void Refresh() => TotalAlpha = Math.Clamp(Alpha, 0, 1) * (Outer?.TotalAlpha ?? 1);

    protected internal override void OnEnable() => RectTransform.Arrangement++;
    protected internal override void OnDisable() => RectTransform.Arrangement++;
}
