/*
 * Turns the drag events of Map into sounds, dust and a shake. Each cell report leaves the thing
 * and its verdict in the fields, and the release reads the latest verdict to decide whether to
 * refuse. The end of the drag forgets the thing, so the first cell of the next drag makes no tick.
 */
namespace Tervik.Town.Placing;

/// <summary>Lets the player hear and see what he moves about: it pops up, ticks from cell to cell, lands in dust, and shakes where there is no room.</summary>
public sealed class PlacingEffects : Component
{
    const float ShakeDuration = 0.4f;

    /// <summary>In degrees, to each side.</summary>
    const float Shaking = 7;

    bool isAllowed;
    IMapObject? held;
    Routine? shake;

    protected override void OnEnable()
    {
        Map.OnModeChanged += TellBegin;
        Map.OnDragCellProgress += TellCell;
        Map.OnDragEnd += TellRelease;
        Map.OnDragFinalize += TellEnd;
    }

    protected override void OnDisable()
    {
        Map.OnModeChanged -= TellBegin;
        Map.OnDragCellProgress -= TellCell;
        Map.OnDragEnd -= TellRelease;
        Map.OnDragFinalize -= TellEnd;
    }

    static void TellBegin(Map.MapControlMode mode)
    {
        if (mode == Map.MapControlMode.Drag)
            AudioController.Play("pop", 0.8f);
    }

    void TellCell(IMapObject thing, IReadOnlyList<Node> nodes, bool isAllowed)
    {
        if (thing == held)
            AudioController.Play("tick", 0.3f);
        (held, this.isAllowed) = (thing, isAllowed);
    }

    void TellRelease(IMapObject thing, ref bool showConfirm)
    {
        // The first child is turned instead of the thing itself, whose own transform stays as it
        // is. A thing without children gets neither sound nor shake.
        if (isAllowed || thing.Transform.Children.FirstOrDefault() is not { } body)
            return;
        AudioController.Play("error", 0.6f);
        this.StartCoroutine(Shake(body), ref shake);
    }

    void TellEnd(IMapObject? thing)
    {
        held = null;
        if (thing == null)
            return;
        AudioController.Play("drop", 0.8f);
        Effects.Play(thing.Transform.Position, "DustSmall");
    }

    static IEnumerator Shake(Transform body)
    {
        var rest = body.LocalAngles;
        try
        {
            // The factor left falls from 1 to 0 in 0.4 seconds, which gives three full swings that
            // die away. At 0.75 the sine is 1, and the body leans 7 * 0.75 = 5.25 degrees.
            for (var left = 1f; left > 0 && body.IsAlive(); left -= Time.Delta / ShakeDuration)
            {
                body.LocalAngles = rest + new Vector3(0, 0, Shaking * left * MathF.Sin(left * 6 * MathF.PI));
                yield return null;
            }
        }
        finally
        {
            body.LocalAngles = rest;
        }
    }
}
