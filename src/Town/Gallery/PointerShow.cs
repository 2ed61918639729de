/*
 * Runs an endless round through FloatingGUI, 3 seconds for each pointer and so 9 for all, with
 * this component passed as the owner of each call.
 */
namespace Tervik.Town.Gallery;

/// <summary>Points at some of its siblings: an arrow, a hand and a frame at a time.</summary>
public sealed class PointerShow : Component
{
    const float Pause = 3;

    [Designer] Transform arrowed = null!;
    [Designer] Transform tapped = null!;
    [Designer] Transform framed = null!;

    protected override void OnStart() => Run(Point());

    /// <summary>
    /// The round may stop at any pointer, so whatever this owner still shows is hidden here.
    /// </summary>
    protected override void OnDisable() => FloatingGUI.Hide(this);

    IEnumerator Point()
    {
        while (true)
        {
            FloatingGUI.ArrowShow(this, arrowed, Vector3.UnitY, 0);
            yield return Wait.Seconds(Pause);
            FloatingGUI.HandBegin(this, tapped, default, Vector3.Zero);
            yield return Wait.Seconds(Pause);
            FloatingGUI.FrameShow(this, framed, Vector3.Zero, new(12), 90, true, false);
            yield return Wait.Seconds(Pause);
        }
    }
}
