namespace Tervik.World.Sounds;

/// <summary>Lowers the music during a scripted scene.</summary>
public sealed class TimelineBGMVolumeTrack : TimelineTrack<TimelineBGMVolumeAsset>
{
    protected override TimelineBehaviour CreateTrackMixer(Director graph, SceneObject owner, int inputCount) => new TimelineBGMVolumeMixerPlayable();
}

/// <summary>A time in which the music has another volume.</summary>
public sealed class TimelineBGMVolumeAsset : TimelineClip
{
    [Designer] public float Volume { get; private set; }

    protected override TimelineBehaviour CreatePlayable(Director graph, SceneObject owner) => new TimelineBGMVolumePlayable(Volume);
}

sealed class TimelineBGMVolumePlayable(float volume) : TimelineBehaviour
{
    public float Volume => volume;
}

sealed class TimelineBGMVolumeMixerPlayable : TimelineBehaviour
{
    protected override void ProcessFrame(in TimelineFrame frame)
    {
        var (volume, weight) = (0f, 0f);
        for (var i = 0; i < Inputs.Count; i++)
        {
            volume += Inputs[i].Weight * ((TimelineBGMVolumePlayable)Inputs[i].Behaviour).Volume;
            weight += Inputs[i].Weight;
        }
        SetVolume(float.Lerp(1, volume, Math.Clamp(weight, 0, 1)));
    }

    /// <summary>A scene that ends with its last clip, or is broken off, gives the music back.</summary>
    protected override void OnStop(in TimelineFrame frame) => SetVolume(1);

    static void SetVolume(float volume) => SoundManager.GetCurrentMusic()?.Volume = volume;
}
