namespace Tervik.Engine.Drawing;

/// <summary>How drawn colours meet those below them. What lies on the ground can also shade it: a white place stays as it is, a darker one loses colour.</summary>
public enum Blend { Normal, Additive, Shade }

/// <summary>What becomes of a picture's own colours: kept, turned grey, all replaced by the colour it is drawn in, or lit up by it.</summary>
public enum Tone { Full, Gray, Silhouette, Lit }

/// <summary>A look that pictures share. Change it and all of them follow with the next frame.</summary>
public sealed class Material : Asset
{
    static Material() => Statics.OnReset(() => Default = new() { Id = "default" });

    /// <summary>The look of everything that has no material of its own.</summary>
    public static Material Default { get; set; } = new() { Id = "default" };

    [Designer] public Blend Blend { get; set; }
    [Designer] public Tone Tone { get; set; }
    [Designer] public Color Tint { get; set; } = Color.White;

    /// <summary>Drawn above everything else of the same canvas.</summary>
    [Designer] public bool IsDrawnLast { get; init; }
}
