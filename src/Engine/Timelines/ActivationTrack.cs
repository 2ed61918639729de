/*
 * Switches the bound object on while at least one clip plays and off otherwise. The clips' own
 * behaviours do nothing: the mixer notes the object's state in OnBehaviourPlay, checks its inputs
 * in ProcessFrame and puts the noted state back in OnStop.
 */
namespace Tervik.Engine.Timelines;

/// <summary>Its object is there only during its clips. Afterwards it is as it was before.</summary>
public sealed class ActivationTrack : TimelineTrack<ActivationTrack.Clip>
{
    protected internal override TimelineBehaviour CreateTrackMixer(Director graph, SceneObject owner, int inputCount) => new Mixer();

    public sealed class Clip : TimelineClip
    {
        protected internal override TimelineBehaviour CreatePlayable(Director graph, SceneObject owner) => new Nothing();
    }

    sealed class Nothing : TimelineBehaviour;

    sealed class Mixer : TimelineBehaviour
    {
        bool? wasOn;

        /// <summary>
        /// Only the first answer counts, because this runs again after a pause, when the mixer may
        /// have switched the object already.
        /// </summary>
        protected internal override void OnBehaviourPlay(in TimelineFrame frame) => wasOn ??= ObjectOf(frame)?.IsOn;

        protected internal override void ProcessFrame(in TimelineFrame frame)
        {
            var isInside = false;
            for (var i = 0; i < Inputs.Count; i++)
                isInside |= Inputs[i].IsPlaying;
            Switch(frame, isInside);
        }

        /// <summary>
        /// With no state noted, the object is left on.
        /// </summary>
        protected internal override void OnStop(in TimelineFrame frame) => Switch(frame, wasOn ?? true);

        static void Switch(in TimelineFrame frame, bool on)
        {
            if (ObjectOf(frame) is { } target)
                target.IsOn = on;
        }

        static SceneObject? ObjectOf(in TimelineFrame frame) => (frame.Binding as SceneObject ?? (frame.Binding as Component)?.SceneObject).OrNull();
    }
}
