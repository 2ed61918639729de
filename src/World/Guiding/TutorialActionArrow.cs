/*
 * Turns the script's targets into one pointer, owned by Root. Act first hides what Root showed
 * before, then picks by mode: an arrow or frame at the first living target, or a hand led through
 * a series of stops. HandBegin sets where the hand starts, and the Append helpers add the stops in
 * list order, so the start must come first.
 */
namespace Tervik.World.Guiding;

/// <summary>Points at the targets with an arrow, a frame or a hand, or points no longer.</summary>
[StageName("Misc/Arrow")]
public sealed class TutorialActionArrow : TutorialActionAtOnce
{
    public enum Mode : byte { FirstEntity, FirstUI, UI2Entity, Entity2UI, Hide, UIs, Entities, SwapClear, FrameUI, FrameEntity }

    /// <summary>How often the hand sweeps over a thing.</summary>
    const int Sweeps = 5;

    static readonly Curve back = new(Ease.BackInOut), circular = new(Ease.CircInOut);

    [Designer] public Mode ArrowMode { get; set; }

    /// <summary>From the target to the pointer, or how far the hand sweeps.</summary>
    [Designer] public Vector3 Side { get; set; }

    /// <summary>Room between the frame and its target: left, bottom, right, top.</summary>
    [Designer] public Vector4 Padding { get; set; }
    [Designer] public float ArrowRotation { get; set; }

    /// <summary>
    /// Looked up anew at each use, so a target that has died gives way to the next; null when none
    /// is alive.
    /// </summary>
    EntityBase? FirstEntity => Targets.Find(target => target.IsAlive());
    Transform? FirstUI => UITargets.Find(target => target.IsAlive())?.Transform;

    /// <summary>
    /// Leaves Padding as it was, which only the frame modes read, and returns the action itself so
    /// that calls can be chained.
    /// </summary>
    public TutorialActionArrow Set(Mode mode, Vector3 side, float rotation)
    {
        (ArrowMode, Side, ArrowRotation) = (mode, side, rotation);
        return this;
    }

    protected override void Act()
    {
        // Mode.Hide has no case below, because this call is already all it needs.
        FloatingGUI.Hide(Root);
        switch (ArrowMode)
        {
            case Mode.FirstEntity:
                FloatingGUI.ArrowShow(Root, FirstEntity, Side, ArrowRotation);
                break;
            case Mode.FirstUI:
                FloatingGUI.ArrowShow(Root, FirstUI, Side, ArrowRotation);
                break;
            case Mode.UI2Entity:
                FloatingGUI.HandBegin(Root, FirstUI, back, Vector3.Zero);
                AppendEntities();
                break;
            case Mode.Entity2UI:
                FloatingGUI.HandBegin(Root, FirstEntity?.ViewObjectTransform, back, Vector3.Zero);
                AppendUIs(default);
                break;
            case Mode.UIs:
                AppendUIs(back);
                break;
            case Mode.Entities:
                AppendEntities();
                break;
            case Mode.SwapClear:
                FloatingGUI.HandBegin(Root, FirstUI, back, Vector3.Zero);
                // Only the very first target is swept; if it isn't alive, no later one takes its
                // place.
                if (Targets is [{ } swept, ..] && swept.IsAlive())
                    AppendSweeps(swept);
                break;
            case Mode.FrameUI:
                FloatingGUI.FrameShow(Root, FirstUI, Side, Padding, ArrowRotation, true, false);
                break;
            case Mode.FrameEntity:
                FloatingGUI.FrameShow(Root, FirstEntity, Side, Padding, ArrowRotation, true, false);
                break;
        }
    }

    void AppendEntities()
    {
        // Each living entity becomes a stop, half a unit above it; dead ones are skipped.
        foreach (var target in Targets)
            if (target.IsAlive())
                FloatingGUI.HandAppend(Root, target, circular, Vector3.UnitY / 2);
    }

    void AppendUIs(Curve ease)
    {
        foreach (var target in UITargets)
            if (target.IsAlive())
                FloatingGUI.HandAppend(Root, target.Transform, ease, Vector3.Zero);
    }

    /// <summary>To and fro across the thing, from its top downwards.</summary>
    void AppendSweeps(EntityBase swept)
    {
        for (var i = 0; i < Sweeps; i++)
        {
            // Half a turn per step flips x and z between opposite corners while the height falls
            // along a cosine. With a Side of (1, 1, 1) the stops begin at (0.71, 1, -0.71) and
            // (-0.71, 0.81, 0.71), and the fifth is at height -0.81.
            var (sin, cos) = MathF.SinCos(i * MathF.PI - MathF.PI / 4);
            FloatingGUI.HandAppend(Root, swept, circular, Side * new Vector3(cos, MathF.Cos(i * MathF.PI / Sweeps), sin));
        }
    }
}
