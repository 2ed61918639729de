using static Tervik.SDK.GUI.GUIManager;

namespace Tervik.World.Gains;

/// <summary>Small pictures of an item that stream from one place to another. Each that arrives moves the counter there one step.</summary>
[Needs<ParticleSystem>]
public sealed class AttractedParticles : SpawnableProp, IDropAnimation
{
    public delegate void ParticleHitDelegate(bool isLastParticle);
    public delegate void StaticDelegate(AttractedParticles effect);
    public delegate void StaticParticleHitDelegate(AttractedParticles effect, bool isLastParticle);

    /// <summary>Up to here each item has a particle of its own.</summary>
    const double SmallAmount = 10;
    const double LargeAmount = 2000;

    /// <summary>So many particles in flight halve what comes after them.</summary>
    const float Crowd = 15;

    const float LongestPause = 0.05f, ShortestPause = 0.002f;

    /// <summary>The frame rate for which the pull is meant.</summary>
    const float UsualFrames = 60;

    static int totalParticles;

    /// <summary>The pause after each particle, over the whole stream.</summary>
    [Designer] Curve emissionDelayCurve;

    /// <summary>The part of its way that a particle makes in a frame, over its life.</summary>
    [Designer] Curve attractionPowerCurve;

    /// <summary>How many particles there are for an amount, from 0 to 2000.</summary>
    [Designer] Curve amountToParticleCount;

    ParticleSystem particles = null!;
    MultispacePosition? from, to;
    CoordSpace currentSpace;
    int currentParticleCount, targetParticleCount;
    bool emissionRoutineDone;
    Action? onFinish;

    static AttractedParticles() => Statics.OnReset(() =>
    {
        totalParticles = 0;
        (OnAnimationBegin, OnAnimationHit, OnAnimationEnd) = (null, null, null);
    });

    public static event StaticDelegate? OnAnimationBegin;
    public static event StaticParticleHitDelegate? OnAnimationHit;
    public static event StaticDelegate? OnAnimationEnd;

    public ItemData? Item { get; private set; }
    public DropAnimator.Settings Settings { get; set; } = null!;

    /// <summary>Returns how many particles there will be.</summary>
    public int Play(
        ItemData? item, double amount, Transform? from, Transform? to, Action? onParticleSpawn, ParticleHitDelegate? onParticleHit, Action? onParticlesFinish) =>
        Play(item, amount, Follow(from), Follow(to), onParticleSpawn, onParticleHit, onParticlesFinish);

    /// <inheritdoc cref="Play(ItemData, double, Transform, Transform, Action, ParticleHitDelegate, Action)"/>
    public int Play(
        ItemData? item, double amount, MultispacePosition? from, MultispacePosition? to,
        Action? onParticleSpawn, ParticleHitDelegate? onParticleHit, Action? onParticlesFinish)
    {
        Cleanup();
        if (item?.IconDrop is { } picture)
            particles.Pictures = [picture];
        (Item, this.from, this.to, onFinish) = (item, from, to, onParticlesFinish);
        targetParticleCount = CountParticles(Math.Abs(amount));
        totalParticles += targetParticleCount;
        Run(EmissionRoutine(targetParticleCount, onParticleSpawn));
        OnAnimationBegin?.Invoke(this);
        Run(to != null ? AttractionRoutine(onParticleHit) : DespawnRoutine());
        return targetParticleCount;
    }

    /// <summary>The older way to play: from where it is to a target, or else to a place in the world other than zero. <paramref name="sizeMult"/> isn't used.</summary>
    public int Set(
        Transform? target, Vector3 targetPosition, double amount, Action? onParticleHit, Action? onLastParticleHit, Action? onParticleSpawn, float sizeMult, int itemId)
    {
        var end = Follow(target) ?? (targetPosition == Vector3.Zero ? null : new(targetPosition, CoordSpace.WorldSpace));
        return Play(ItemDatabase.Instance[itemId], amount, null, end, onParticleSpawn, Hit, () => Hit(isLastParticle: true));

        void Hit(bool isLastParticle)
        {
            (isLastParticle ? onLastParticleHit : onParticleHit)?.Invoke();
            if (isLastParticle)
                onLastParticleHit = null;
        }
    }

    void IDropAnimation.Play(ItemData? item, double count, DisplayType displayType, Transform? from, Transform? to, ResourceIndicator? indicator)
    {
        var steps = Play(item, count, from, to,
            onParticleSpawn: () => Step(to == null),
            onParticleHit: _ => Step(to != null),
            onParticlesFinish: () => indicator?.AnimationEnd(this));
        indicator?.AnimationStart(this, item == null ? 0 : PlayerItems.Current.ItemCount(item.ID), steps);

        void Step(bool isCounted)
        {
            if (isCounted)
                indicator?.AnimationStep(this);
        }
    }

    public override void Despawn()
    {
        Cleanup();
        base.Despawn();
    }

    /// <summary>Ends the effect, also one that was cut short; whoever counts it is told all the same.</summary>
    public void Cleanup()
    {
        Finish();
        particles.Clear();
        totalParticles -= targetParticleCount;
        (currentParticleCount, targetParticleCount) = (0, 0);
        (Item, from, to) = (null, null, null);
    }

    /// <summary>A place in the terms of the particles.</summary>
    public Vector3 GetPosition(MultispacePosition position)
    {
        var place = position.GetPosition(currentSpace);
        return particles.IsLocal ? Transform.ToLocal(place) : place;
    }

    protected override void OnWake()
    {
        particles = Get<ParticleSystem>()!;
        currentSpace = GetSpace(SceneObject);
    }

    protected override void OnDisable() => Cleanup();

    protected override void OnParentChanged() => currentSpace = GetSpace(SceneObject);

    int CountParticles(double amount)
    {
        if (amount <= SmallAmount)
            return (int)amount;
        var wanted = amountToParticleCount.At((float)(Math.Min(amount, LargeAmount) / LargeAmount));
        return Math.Max(1, (int)MathF.Ceiling(Crowd / (totalParticles + Crowd) * wanted));
    }

    IEnumerator EmissionRoutine(int amount, Action? onParticleSpawn)
    {
        (emissionRoutineDone, currentParticleCount) = (false, 0);
        yield return Wait.FrameEnd;
        particles.SetSeed((int)(Chance.Value * 100000));
        var pause = Wait.Seconds(0);
        for (var i = 0; i < amount; i++)
        {
            if (from != null)
                particles.Emit(GetPosition(from));
            else
                particles.Emit(1);
            currentParticleCount++;
            onParticleSpawn?.Invoke();
            pause.Seconds = LongestPause * emissionDelayCurve.At((float)i / Math.Max(amount - 1, 1));
            if (pause.Seconds > ShortestPause)
                yield return pause;
        }
        emissionRoutineDone = true;
    }

    IEnumerator AttractionRoutine(ParticleHitDelegate? onParticleHit)
    {
        while (!emissionRoutineDone || particles.Count > 0)
        {
            Attract();
            CountHits(onParticleHit);
            yield return Wait.FrameEnd;
        }
        CountHits(onParticleHit);
        Run(DespawnRoutine());
    }

    void Attract()
    {
        if (particles.Count == 0)
            return;
        var target = GetPosition(to!);
        foreach (ref var particle in particles.Particles)
        {
            var pull = Math.Clamp(attractionPowerCurve.At(0.1f + particle.Age), 0, 1);
            particle.Position = Vector3.Lerp(particle.Position, target, 1 - MathF.Pow(1 - pull, Time.Delta * UsualFrames));
        }
    }

    /// <summary>A particle has arrived when it has died.</summary>
    void CountHits(ParticleHitDelegate? onParticleHit)
    {
        for (var hits = currentParticleCount - particles.Count; hits > 0; hits--)
        {
            var isLast = currentParticleCount-- == 1;
            onParticleHit?.Invoke(isLast);
            OnAnimationHit?.Invoke(this, isLast);
        }
    }

    IEnumerator DespawnRoutine()
    {
        yield return null;
        while (!emissionRoutineDone || particles.IsAlive(withChildren: false))
            yield return null;
        Finish();
        OnAnimationEnd?.Invoke(this);
        while (particles.IsAlive())
            yield return null;
        Despawn();
    }

    void Finish()
    {
        var call = onFinish;
        onFinish = null;
        call?.Invoke();
    }

    static MultispacePosition? Follow(Transform? target) => target.IsAlive() ? new(target) : null;
}
