namespace Tervik.Engine.Particles;

/// <summary>Dust, sparks, smoke and confetti: many small pictures that are born, fly and vanish.</summary>
public sealed class ParticleSystem : Component
{
    Particle[] particles = [];
    Random? dice;
    float time;
    float unborn;

    /// <summary>Seconds for which it gives off particles; a looping one begins again then.</summary>
    [Designer] public float Duration { get; set; } = 1;
    [Designer] public bool IsLooping { get; set; }
    [Designer] public bool PlaysOnEnable { get; set; } = true;

    /// <summary>Particles a second.</summary>
    [Designer] public float Rate { get; set; }
    [Designer] public List<ParticleBurst> Bursts { get; set; } = [];

    /// <summary>Never more than this at once.</summary>
    [Designer] public int Most { get; set; } = 200;

    /// <summary>The size of the box in which they are born.</summary>
    [Designer] public Vector3 Area { get; set; }

    /// <summary>How many degrees their way may lean from the object's up: 0 is a jet, 180 every direction.</summary>
    [Designer] public float Spread { get; set; } = 180;

    [Designer] public Between Speed { get; set; } = 1;
    [Designer] public Between Life { get; set; } = 1;
    [Designer] public Between Size { get; set; } = 0.2f;
    [Designer] public Between Turn { get; set; }
    [Designer] public Between Spin { get; set; }

    /// <summary>Each takes one at random; white without any.</summary>
    [Designer] public List<Color> Colors { get; set; } = [];

    /// <summary>How fast they fall faster, in units a second each second; below 0 they rise.</summary>
    [Designer] public float Gravity { get; set; }

    /// <summary>The part of their speed that the air takes each second, about.</summary>
    [Designer] public float Drag { get; set; }

    /// <summary>Times the size, over their age from 0 to 1.</summary>
    [Designer] public Curve SizeOverLife { get; set; } = new(new Vector2(0, 1));

    /// <summary>Times the colour, over their age from 0 to 1: "0: #FFFFFF, 1: #FFFFFF00".</summary>
    [Designer] public Keys ColorOverLife { get; set; }

    /// <summary>They move with the object instead of staying behind in the world.</summary>
    [Designer] public bool IsLocal { get; set; }

    /// <summary>What they show, one at random each, all from one texture; a soft dot without any.</summary>
    [Designer] public List<Sprite> Pictures { get; set; } = [];

    /// <summary>Whether it gives off particles.</summary>
    public bool IsPlaying { get; private set; }

    public int Count { get; private set; }

    /// <summary>The living ones, to read and to steer. They may change places from frame to frame.</summary>
    public Span<Particle> Particles => particles.AsSpan(0, Count);

    /// <summary>How long the last of a run that isn't looping can be seen.</summary>
    public float LongestRun => Duration + Life.High;

    /// <summary>Whether there is or will be anything to see, here or in the systems below.</summary>
    public bool IsAlive(bool withChildren = true)
    {
        if (IsPlaying || Count > 0)
            return true;
        if (!withChildren)
            return false;
        foreach (var child in Transform.Children)
            if (IsAnyAlive(child))
                return true;
        return false;
    }

    /// <summary>Begins anew; what flies already goes on.</summary>
    public void Play()
    {
        (IsPlaying, time, unborn) = (true, 0, 0);
        IsIdle = false;
    }

    /// <summary>Gives off no more; what flies goes on.</summary>
    public void Stop() => IsPlaying = false;

    public void Clear() => Count = 0;

    /// <summary>Lets chance run the same way each time.</summary>
    public void SetSeed(int seed) => dice = new(seed);

    /// <summary>Gives off some now, whether it plays or not.</summary>
    public void Emit(int count)
    {
        for (var i = 0; i < count; i++)
            Emit(Place(Area * (new Vector3(Dice.NextSingle(), Dice.NextSingle(), Dice.NextSingle()) - new Vector3(0.5f))));
    }

    /// <summary>Gives off one at a point of the space in which the particles live.</summary>
    public void Emit(Vector3 position)
    {
        if (Count >= Most)
            return;
        if (Count == particles.Length)
            Array.Resize(ref particles, Math.Min(Most, Math.Max(16, 2 * Count)));
        var life = MathF.Max(Life.Pick(Dice), 0.001f);
        particles[Count++] = new()
        {
            Position = position,
            Velocity = Direction() * Speed.Pick(Dice),
            Life = life,
            FullLife = life,
            Size = Size.Pick(Dice),
            Turn = Turn.Pick(Dice),
            Spin = Spin.Pick(Dice),
            Color = Colors.Count > 0 ? Colors[Dice.Next(Colors.Count)] : Color.White,
            Picture = Pictures.Count > 1 ? Dice.Next(Pictures.Count) : 0,
        };
        IsIdle = false;
    }

    /// <summary>Moves on by hand.</summary>
    public void Advance(float seconds)
    {
        Fly(seconds);
        if (IsPlaying)
            GiveOff(seconds);
    }

    /// <summary>How far from its place anything may fly.</summary>
    internal float Reach => Area.Length() / 2 + (Speed.High + MathF.Abs(Gravity) * Life.High) * Life.High + Size.High;

    /// <summary>What shows it in the world.</summary>
    internal ParticleRenderer? Renderer { get; set; }

    internal Sprite PictureOf(int number) => number < Pictures.Count ? Pictures[number] : SoftDot.Sprite;

    internal (float Size, Color Color) LookOf(in Particle particle)
    {
        var size = particle.Size * SizeOverLife.At(particle.Age);
        if (ColorOverLife.IsEmpty)
            return (size, particle.Color);
        var tint = ColorOverLife.At(particle.Age);
        return (size, particle.Color * new Color(tint.X, tint.Y, tint.Z, tint.W));
    }

    protected internal override void OnEnable()
    {
        if (PlaysOnEnable)
            Play();
    }

    protected internal override void OnDisable()
    {
        Stop();
        Clear();
    }

    protected internal override void OnAnimate()
    {
        // Smoke and the like rests while nobody sees it.
        IsIdle = !IsPlaying && Count == 0 || IsLooping && Renderer is { IsInSight: false };
        if (!IsIdle)
            Advance(Time.Delta);
    }

    Random Dice => dice ??= new(Chance.Source.Next());

    /// <summary>On an interface element everything stays in its plane.</summary>
    bool IsFlat => SceneObject.Rect != null;

    void Fly(float seconds)
    {
        var fall = new Vector3(0, -Gravity * seconds, 0);
        var keep = 1 / (1 + Drag * seconds);
        for (var i = Count - 1; i >= 0; i--)
        {
            ref var particle = ref particles[i];
            particle.Life -= seconds;
            if (particle.Life <= 0)
            {
                particle = particles[--Count];
                continue;
            }
            particle.Velocity = (particle.Velocity + fall) * keep;
            particle.Position += particle.Velocity * seconds;
            particle.Turn += particle.Spin * seconds;
        }
    }

    void GiveOff(float seconds)
    {
        var before = time;
        time += seconds;
        unborn += Rate * MathF.Min(seconds, IsLooping ? seconds : MathF.Max(Duration - before, 0));
        var whole = (int)unborn;
        unborn -= whole;
        Emit(whole);
        Burst(before, time);
        if (time < Duration)
            return;
        if (IsLooping && Duration > 0)
            Burst(-1, time %= Duration);
        else
            Stop();
    }

    void Burst(float after, float until)
    {
        foreach (var burst in Bursts)
            if (burst.At >= after && burst.At < until)
                Emit((int)MathF.Round(burst.Count.Pick(Dice)));
    }

    Vector3 Place(Vector3 local)
    {
        if (IsFlat)
            local.Z = 0;
        return IsLocal ? local : Transform.ToWorld(local);
    }

    /// <summary>A random way no farther from up than the spread, every one equally likely.</summary>
    Vector3 Direction()
    {
        var widest = Spread * MathF.PI / 180;
        Vector3 way;
        if (IsFlat)
        {
            var (sin, cos) = MathF.SinCos((2 * Dice.NextSingle() - 1) * widest);
            way = new(sin, cos, 0);
        }
        else
        {
            var up = 1 - Dice.NextSingle() * (1 - MathF.Cos(widest));
            var (sin, cos) = MathF.SinCos(Dice.NextSingle() * MathF.Tau);
            var aside = MathF.Sqrt(MathF.Max(0, 1 - up * up));
            way = new(aside * cos, up, aside * sin);
        }
        return IsLocal ? way : Vector3.Transform(way, Transform.Rotation);
    }

    static bool IsAnyAlive(Transform at)
    {
        if (at.SceneObject.Get<ParticleSystem>() is { } system && system.IsAlive(withChildren: false))
            return true;
        foreach (var child in at.Children)
            if (IsAnyAlive(child))
                return true;
        return false;
    }
}
