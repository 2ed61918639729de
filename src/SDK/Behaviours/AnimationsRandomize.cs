namespace Tervik.SDK.Behaviours;

/// <summary>Lets things that are animated alike not move in step. Without any named it takes all below it.</summary>
public sealed class AnimationsRandomize : Component
{
    /// <summary>The slowest and the fastest.</summary>
    [Designer] public Vector2 SpeedRange { get; set; } = Vector2.One;
    [Designer] public Animator[] Mecanim { get; set; } = [];
    [Designer] public ClipPlayer[] Legacy { get; set; } = [];

    protected override void OnWake()
    {
        if (Mecanim.Length + Legacy.Length > 0)
            return;
        Mecanim = [.. SceneObject.GetAllInChildren<Animator>(withInactive: true)];
        Legacy = [.. SceneObject.GetAllInChildren<ClipPlayer>(withInactive: true)];
    }

    protected override void OnEnable()
    {
        foreach (var animator in Mecanim)
        {
            animator.Play(animator.CurrentState().Hash, Chance.Value);
            animator.Speed = RandomSpeed();
        }
        foreach (var player in Legacy)
        {
            player.Speed = RandomSpeed();
            player.Play(player.Usual, 0.1f, Chance.Value);
        }
    }

    float RandomSpeed() => Chance.Range(SpeedRange.X, SpeedRange.Y);
}
