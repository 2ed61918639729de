namespace Tervik.Town.Harbour;

/// <summary>The ship of a port, above the water or below. It stays away until it is called.</summary>
public sealed class Submarine : Vehicle
{
    /// <summary>How much of a shadow is lost with every unit of height.</summary>
    const float FadeByHeight = 0.1f;

    /// <summary>Moves only on the way.</summary>
    [Designer] Animator? _animator;

    /// <summary>Lie flat below it.</summary>
    [Designer] SpriteRenderer[] shadows = [];

    SoundEventHandler? _soundEventHandler;
    GroundShadow[] grounds = [];

    protected override void OnWake()
    {
        _soundEventHandler = _animator?.Get<SoundEventHandler>();
        grounds = Array.ConvertAll(shadows, shadow => new GroundShadow(shadow, FadeByHeight));
        base.OnWake();
    }

    protected override void OnPathBegin(PathData data)
    {
        base.OnPathBegin(data);
        _animator?.IsEnabled = true;
    }

    protected override void OnMove(Transform trans, Vector3 positionPrevious, Vector3 positionCurrent, Quaternion nodeRotation)
    {
        trans.Rotation = nodeRotation;
        foreach (var shadow in grounds)
            shadow.Follow(trans.Position.Y);
    }

    protected override void OnAway() => _animator?.IsEnabled = false;

    protected override void OnReturn()
    {
        base.OnReturn();
        _soundEventHandler?.stopSound(0);
    }
}
