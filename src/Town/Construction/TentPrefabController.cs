namespace Tervik.Town.Construction;

/// <summary>One of the tents: stretches over the ground that it has to cover, and opens.</summary>
public sealed class TentPrefabController : Component
{
    const string FinishState = "Finish";

    /// <summary>A pasture is flat, but its tent shall look like one.</summary>
    const float LeastSteepness = 0.45f;

    [Designer] Transform? scalable;
    [Designer] RectTransform? resizable;

    /// <summary>What is to keep its shape.</summary>
    [Designer] List<Transform> proportional = [];

    [Designer] Animator? animator;

    /// <summary>The most that it is made for: cells, height, cells.</summary>
    [Designer] Vector3 defaultSize = Vector3.One;

    TentViewController owner = null!;
    Vector3 size = Vector3.One;

    /// <summary>Reads what it is made for and sets what it covers.</summary>
    public Vector3 Size
    {
        get => defaultSize;
        set
        {
            size = ToCells(value);
            Resize();
        }
    }

    public void Init(TentViewController owner, Vector3 size) => (this.owner, Size) = (owner, size);

    public void Resize()
    {
        var even = (size.X + size.Z) / 2;
        var scale = size with { Y = MathF.Max(size.Y, LeastSteepness * even) };
        scalable?.LocalScale = scale;
        resizable?.Size = new(size.X, size.Z);
        foreach (var part in proportional)
            if (part.IsAlive())
                part.LocalScale = new Vector3(even) / scale;
    }

    public void IsComplete(bool value) => animator?.SetBool("isComplete", value);

    public void IsFinished()
    {
        if (animator == null)
        {
            owner.Build();
            return;
        }
        animator.SetBool("isFinished", true);
        Delay.CallIn(owner.Build, animator.Controller?.States.GetValueOrDefault(FinishState)?.Clip?.Length ?? 0);
    }

    internal static Vector3 ToCells(Vector3 size) => new(MathF.Max(MathF.Ceiling(size.X), 1), size.Y, MathF.Max(MathF.Ceiling(size.Z), 1));
}
