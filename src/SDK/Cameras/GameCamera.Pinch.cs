namespace Tervik.SDK.Cameras;

// The wheel: two fingers around the pointer, which spread or close by some part with every notch.
partial class GameCamera
{
    /// <summary>By which part a notch changes the distance of the fingers.</summary>
    const float SpreadPerNotch = 0.25f;

    /// <summary>How fast the fingers follow the wheel, so that a notch is no jolt.</summary>
    const float SpreadSpeed = 18;

    /// <summary>Seconds without a notch after which the wheel rests.</summary>
    const float WheelRest = 0.15f;

    /// <summary>At 0 no factor would lead away again.</summary>
    const float LeastZoomToGrow = 0.1f;

    Routine? pinch;
    float spreadLeft;
    float wheelRested;

    void ReadWheel()
    {
        if (Input.Wheel == 0)
            return;
        // It counts as a short touch, also over a list.
        SetFPS(true);
        SetFPS(Input.IsDown);
        if (IsRestricted(Restrictions.Zoom) || IsPointerOverUIObject())
            return;
        var isPinching = pinch is { IsRunning: true };
        spreadLeft = (isPinching ? spreadLeft : 0) + Input.Wheel * SpreadPerNotch;
        wheelRested = 0;
        if (!isPinching)
            pinch = Run(PitchZoomRoutine());
    }

    IEnumerator PitchZoomRoutine()
    {
        this.StopCoroutine(ref zoomStart);
        StopZoom();
        while (wheelRested < WheelRest)
        {
            var spread = spreadLeft * Approach(SpreadSpeed);
            spreadLeft -= spread;
            if (MathF.Abs(spread) > 0.0001f)
                ZoomAt(Input.Pointer, ClampZoom(spread < 0 ? MathF.Max(zoom, LeastZoomToGrow) * MathF.Exp(-spread) : zoom * MathF.Exp(-spread)));
            wheelRested += Time.Delta;
            yield return null;
        }
        ClampZoom();
    }
}
