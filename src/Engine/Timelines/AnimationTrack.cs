namespace Tervik.Engine.Timelines;

/// <summary>Moves its object and the parts below it by animation clips. An animator on the object waits meanwhile.</summary>
public sealed class AnimationTrack : TimelineTrack<AnimationTrack.Clip>
{
    protected internal override TimelineBehaviour CreateTrackMixer(Director graph, SceneObject owner, int inputCount) => new Mixer(Clips);

    public sealed class Clip : TimelineClip
    {
        [Designer] public AnimationClip Animation { get; set; } = null!;
        [Designer] public float Speed { get; set; } = 1;

        protected override float OwnLength => Animation.Length / Speed;

        protected internal override TimelineBehaviour CreatePlayable(Director graph, SceneObject owner) => new Nothing();

        internal float TimeAt(float seconds) =>
            Animation.Loop ? seconds * Speed % Animation.Length : MathF.Min(seconds * Speed, Animation.Length);
    }

    sealed class Nothing : TimelineBehaviour;

    sealed class Mixer(IReadOnlyList<Clip> clips) : TimelineBehaviour
    {
        Animator? animator;
        Rig? rig;
        int held = -1;

        protected internal override void OnBehaviourPlay(in TimelineFrame frame)
        {
            if (rig != null || (frame.Binding as SceneObject ?? (frame.Binding as Component)?.SceneObject) is not { } target)
                return;
            animator = target.Get<Animator>();
            animator?.Hold();
            rig = new(target);
        }

        protected internal override void ProcessFrame(in TimelineFrame frame)
        {
            if (rig == null)
                return;
            var isMoved = false;
            for (var i = 0; i < Inputs.Count; i++)
                if (Inputs[i].IsPlaying)
                {
                    Add(i, Inputs[i].Weight);
                    (held, isMoved) = (i, true);
                }
            // Between clips it stays as the last one left it, unless that faded out.
            if (!isMoved && held >= 0 && clips[held].FadeOut == 0)
                Add(held, 1);
            rig.Apply();
        }

        /// <summary>The parts return to rest, but the object stays where the scene has led it.</summary>
        protected internal override void OnStop(in TimelineFrame frame)
        {
            rig?.LeaveRoot();
            rig?.Apply();
            animator.OrNull()?.Release();
        }

        void Add(int index, float weight) => rig!.Add(clips[index].Animation, clips[index].TimeAt(Inputs[index].Time), weight);
    }
}
