namespace Tervik.Town.Scenery;

/// <summary>Turns one group of things into another: what stands at the same place is swapped, the rest shrinks away or pops up.</summary>
public sealed class BatchReplacer : BatchAnimatorBase
{
    public enum StepKind { Disable, Enable, Replace }

    public sealed record Step(StepKind Kind, Transform TargetA, Transform? TargetB = null);

    /// <summary>Two things closer than this, squared, stand at the same place.</summary>
    const float SamePlace = 0.02f;

    /// <summary>Holds what is there before, and what is there after.</summary>
    [Designer] Transform? Source;
    [Designer] Transform? Target;

    /// <summary>In seconds, after each batch.</summary>
    [Designer] float Time = 0.2f;

    /// <summary>How many make a batch. Swaps don't count.</summary>
    [Designer] int PausePer = 5;

    public List<Step> Steps { get; } = [];

    public static TweenScaleMulti? DoScaling(Transform target, float time, Vector2[] sizes) => PopOnEnable.DoScaling(target, time, sizes);

    public override Routine? Show() => Run(Replace());

    protected override void OnWake()
    {
        if (Source == null || Target == null)
            return;
        var left = Target.Children.ToList();
        foreach (var before in Source.Children)
        {
            var after = left.Find(other => Vector3.DistanceSquared(other.Position, before.Position) < SamePlace);
            Steps.Add(after == null ? new(StepKind.Disable, before) : new(StepKind.Replace, before, after));
            if (after != null)
                left.Remove(after);
        }
        Steps.AddRange(left.Select(after => new Step(StepKind.Enable, after)));
    }

    protected override void OnEnable()
    {
        Reset(Source, true);
        Reset(Target, false);
    }

    static void Reset(Transform? group, bool isShown)
    {
        group?.SceneObject.IsOn = true;
        foreach (var child in group?.Children ?? [])
            (child.SceneObject.IsOn, child.LocalScale) = (isShown, Vector3.One);
    }

    IEnumerator Replace()
    {
        var count = 0;
        foreach (var step in Steps)
        {
            if (step.Kind == StepKind.Replace)
            {
                (step.TargetA.SceneObject.IsOn, step.TargetB!.SceneObject.IsOn) = (false, true);
                continue;
            }
            if (step.Kind == StepKind.Enable)
                Pops.Show(step.TargetA);
            else
                Pops.Hide(step.TargetA);
            if (++count % Math.Max(1, PausePer) == 0)
                yield return Wait.Seconds(Time);
        }
    }
}
