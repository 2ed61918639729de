/*
 * Gives each clip a Player that starts a Voice when the clip begins to play, follows the clip's
 * weight with its volume in each processed frame and stops it on pause.
 */
namespace Tervik.Engine.Timelines;

/// <summary>Plays sounds, faded by the weights of its clips.</summary>
public sealed class AudioTrack : TimelineTrack<AudioTrack.Clip>
{
    public sealed class Clip : TimelineClip
    {
        [Designer] public AudioClip? Sound { get; set; }
        [Designer] public float Volume { get; set; } = 1;

        protected override float OwnLength => (float)(Sound?.Length ?? 1);

        protected internal override TimelineBehaviour CreatePlayable(Director graph, SceneObject owner) => new Player(this);
    }

    sealed class Player(Clip clip) : TimelineBehaviour
    {
        Voice? voice;

        protected internal override void OnBehaviourPlay(in TimelineFrame frame)
        {
            // A Voice can be started only once, so each start makes a new one and sets it to
            // frame.Time rather than to the beginning.
            if (clip.Sound != null)
                voice = Audio.Play(new Voice(clip.Sound) { Time = frame.Time, Volume = clip.Volume * frame.Weight });
        }

        protected internal override void ProcessFrame(in TimelineFrame frame)
        {
            if (voice != null)
                voice.Volume = clip.Volume * frame.Weight;
        }

        protected internal override void OnBehaviourPause(in TimelineFrame frame) => voice?.Stop();
    }
}
