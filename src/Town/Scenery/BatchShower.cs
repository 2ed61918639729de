namespace Tervik.Town.Scenery;

/// <summary>Lets things pop up, a few at a time.</summary>
public sealed class BatchShower : BatchAnimatorBase
{
    /// <summary>All children when none are named.</summary>
    [Designer] SceneObject[] Targets = [];

    /// <summary>In seconds, after each batch.</summary>
    [Designer] float Time = 0.2f;

    /// <summary>How many make a batch.</summary>
    [Designer] int PausePer = 5;

    public event Action<BatchShower>? OnFinish;

    public override SceneObject[] GetTargets() => Targets;

    public override Routine? Show() => Run(ShowAll());

    protected override void OnWake()
    {
        if (Targets.Length == 0)
            Targets = [.. Transform.Children.Select(child => child.SceneObject)];
    }

    protected override void OnEnable() => Array.ForEach(Targets, target => target.IsOn = false);

    IEnumerator ShowAll()
    {
        for (var i = 0; i < Targets.Length; i++)
        {
            Pops.Show(Targets[i].Transform);
            if ((i + 1) % Math.Max(1, PausePer) == 0)
                yield return Wait.Seconds(Time);
        }
        OnFinish?.Invoke(this);
    }
}
