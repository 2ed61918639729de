/*
 * Holds an object, an action and the values for the possible actions; Apply writes only the one
 * that the action selects. OrientationModifier applies its entries in list order, so of two with
 * the same object and action the later wins.
 */
namespace Tervik.SDK.Tools;

/// <summary>What becomes of one object when the window is wide, or when it is high.</summary>
public sealed class OrientationSettings
{
    [Designer] public SceneObject Object { get; set; } = null!;
    [Designer] public OrientationModifierType actionType { get; set; }

    /// <summary>The place against its anchors.</summary>
    [Designer] public Vector2 moveTo { get; set; }
    [Designer] public Vector3 Scale { get; set; } = Vector3.One;
    [Designer] public Vector2 Pivot { get; set; }
    [Designer] public float zRotationAngle { get; set; }

    public void Apply()
    {
        switch (actionType)
        {
            case OrientationModifierType.Off:
                Object.IsOn = false;
                break;
            case OrientationModifierType.On:
                Object.IsOn = true;
                break;
            case OrientationModifierType.Move:
                // Moving and changing the pivot need an object with a Rect; the other actions do
                // without.
                Object.Rect!.AnchoredPosition = moveTo;
                break;
            case OrientationModifierType.Resize:
                // Resize changes the scale, not the width and height of a rect.
                Object.Transform.LocalScale = Scale;
                break;
            case OrientationModifierType.MovePivot:
                Object.Rect!.Pivot = Pivot;
                break;
            case OrientationModifierType.Rotation:
                // Sets the x and y angles to zero as well.
                Object.Transform.LocalAngles = new(0, 0, zRotationAngle);
                break;
            default:
                Log.Error("Unknown action");
                break;
        }
    }
}
