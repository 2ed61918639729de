namespace Tervik.Engine.Animation;

/// <summary>Something an animated object can be doing.</summary>
public sealed class AnimatorState
{
    [Designer] public AnimationClip? Clip { get; set; }
    [Designer] public float Speed { get; set; } = 1;

    /// <summary>The float parameter that the speed is multiplied with; "" for none.</summary>
    [Designer] public string SpeedBy { get; set; } = "";

    /// <summary>Seconds that a state without a clip lasts.</summary>
    [Designer] public float Length { get; set; } = 1;

    /// <summary>States of one layer follow each other; what the layers show adds up.</summary>
    [Designer] public int Layer { get; set; }

    [Designer] public List<AnimatorTransition> Transitions { get; set; } = [];
}
