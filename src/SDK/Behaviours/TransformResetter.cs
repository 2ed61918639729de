/*
 * Remembers the local position, rotation and scale on waking and writes the chosen ones back on
 * every enabling.
 */
namespace Tervik.SDK.Behaviours;

/// <summary>Puts its object back as it was at first whenever it appears again.</summary>
public sealed class TransformResetter : Component
{
    [Designer] public bool ResetPosition { get; set; }
    [Designer] public bool ResetRotation { get; set; }
    [Designer] public bool ResetScale { get; set; }

    Vector3 startPosition;
    Quaternion startRotation;
    Vector3 startScale;

    /// <summary>
    /// Takes all three whatever the switches say, so that a switch turned on later still finds its
    /// start value.
    /// </summary>
    protected override void OnWake() =>
        (startPosition, startRotation, startScale) = (Transform.LocalPosition, Transform.LocalRotation, Transform.LocalScale);

    protected override void OnEnable()
    {
        if (ResetPosition)
            Transform.LocalPosition = startPosition;
        if (ResetRotation)
            Transform.LocalRotation = startRotation;
        if (ResetScale)
            Transform.LocalScale = startScale;
    }
}
