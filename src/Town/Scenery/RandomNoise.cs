namespace Tervik.Town.Scenery;

/// <summary>Lets a place be heard from time to time.</summary>
public sealed class RandomNoise : Component
{
    [Designer(Names = typeof(AudioClip))] string sound = "";
    [Designer] bool playOnEnable = true;

    /// <summary>The shortest pause, and how much longer it may be, in seconds.</summary>
    [Designer(Min = 0)] int minPauseSec;
    [Designer(Min = 0)] int randomPauseSec;

    public void Wait(bool play)
    {
        if (!this.IsAlive() || !SceneObject.IsActive)
            return;
        if (play)
            AudioController.Play(sound, Transform.Position, 1);
        // Without any pause the game would do nothing else.
        var pause = Math.Max(1, minPauseSec + (randomPauseSec > 0 ? Chance.Range(0, randomPauseSec) : 0));
        Delay.CallInQueueAt(() => Wait(true), this, Clocks.time + pause, null, Delay.Priority.Normal);
    }

    protected override void OnEnable() => Wait(playOnEnable);

    protected override void OnDestroy() => Delay.RemoveQueue(this);
}
