namespace Tervik.Engine.Animation;

/// <summary>How one part moves in a clip. Every value is seen from the part at rest, so that one clip suits many models.</summary>
public sealed class PartMotion
{
    /// <summary>Units away from the place at rest.</summary>
    [Designer] public Keys Move { get; set; }

    /// <summary>Degrees about x, y and z.</summary>
    [Designer] public Keys Turn { get; set; }

    /// <summary>Times the size at rest.</summary>
    [Designer] public Keys Scale { get; set; }

    /// <summary>A colour laid over the part's own.</summary>
    [Designer] public Keys Tint { get; set; }

    /// <summary>Times the opacity at rest: 0 is unseen.</summary>
    [Designer] public Keys Fade { get; set; }

    /// <summary>Whether the part is there.</summary>
    [Designer] public Keys Show { get; set; }

    internal Channels Channels =>
        (Move.IsEmpty ? 0 : Channels.Move) | (Turn.IsEmpty ? 0 : Channels.Turn) | (Scale.IsEmpty ? 0 : Channels.Scale)
        | (Tint.IsEmpty ? 0 : Channels.Tint) | (Fade.IsEmpty ? 0 : Channels.Fade) | (Show.IsEmpty ? 0 : Channels.Show);

    internal float End => Math.Max(
        Math.Max(Move.End, Math.Max(Turn.End, Scale.End)), Math.Max(Tint.End, Math.Max(Fade.End, Show.End)));
}

[Flags]
enum Channels { None = 0, Move = 1, Turn = 2, Scale = 4, Tint = 8, Fade = 16, Show = 32 }
