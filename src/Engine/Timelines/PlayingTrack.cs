/*
 * Runs one track's clips and then its mixer for the Director, which calls Advance as time goes on,
 * Pause to hold and Stop to end. The binding is looked up once, at construction, so a later one
 * counts only for the next PlayingTrack.
 */
namespace Tervik.Engine.Timelines;

/// <summary>A track at work: what it acts on, its clips and what blends them.</summary>
sealed class PlayingTrack
{
    readonly Director director;
    readonly object? binding;
    readonly TimelineInput[] inputs;
    readonly TimelineBehaviour? mixer;
    bool isPlaying, isOver;

    public PlayingTrack(Director director, TimelineTrack track)
    {
        var owner = director.SceneObject;
        this.director = director;
        binding = director.GetBinding(track);
        inputs = [.. track.Clips.Select(clip => new TimelineInput(clip, clip.CreatePlayable(director, owner)))];
        mixer = track.CreateTrackMixer(director, owner, inputs.Length);
        if (mixer != null)
            mixer.Inputs = inputs;
    }

    public void Advance(float from, float to)
    {
        // What a clip does may stop the director.
        for (var i = 0; i < inputs.Length && !isOver; i++)
            inputs[i].Advance(director, binding, from, to);
        if (mixer == null || isOver)
            return;
        var frame = new TimelineFrame(director, binding, to, 1);
        // Pause clears isPlaying, so the mixer is told to play again after each pause.
        if (!isPlaying)
            mixer.OnBehaviourPlay(frame);
        isPlaying = true;
        mixer.ProcessFrame(frame);
    }

    public void Pause(float at)
    {
        foreach (var input in inputs)
            input.Pause(director, binding);
        if (isPlaying)
            mixer?.OnBehaviourPause(new(director, binding, at, 1));
        isPlaying = false;
    }

    public void Stop(float at)
    {
        // Set first, so that an Advance which led here through a clip runs no further clips and
        // skips the mixer.
        isOver = true;
        // What still plays is paused before it gets OnStop.
        Pause(at);
        foreach (var input in inputs)
            input.Behaviour.OnStop(new(director, binding, input.Time, 0));
        mixer?.OnStop(new(director, binding, at, 0));
    }
}
