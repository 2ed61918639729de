namespace Tervik.Town.Scenery;

/// <summary>Plays each effect now here, now there, at one of its places.</summary>
public sealed class GlobalParticleManager : Component
{
    public sealed class SystemSettings
    {
        [Designer] public SceneObject? System { get; set; }

        /// <summary>Seconds from one time to the next.</summary>
        [Designer] public FloatPair Intervals { get; set; } = new(0.8f, 2);

        /// <summary>How much more often it plays where there are many places, from 0 to 1.</summary>
        [Designer] public float IntervalKoef { get; set; }
        public List<GlobalParticleSpawner> Spawners { get; set; } = [];
        public ParticleSystem? Instance { get; set; }

        /// <summary>When it plays next.</summary>
        public float Due { get; set; }
    }

    [Designer] List<SystemSettings> systems = [];

    float timer;

    public void CheckSystem(SceneObject system)
    {
        var settings = systems.Find(known => known.System == system);
        if (settings == null)
            systems.Add(settings = new() { System = system });
        settings.Spawners = GlobalParticleSpawner.Get(system);
        var copy = system.Copy(Transform);
        (copy.Name, copy.Transform.LocalPosition) = (system.Name, Vector3.Zero);
        settings.Instance = copy.Get<ParticleSystem>();
    }

    protected override void OnEnable()
    {
        GlobalParticleSpawner.OnSystemRegistered += CheckSystem;
        foreach (var system in GlobalParticleSpawner.Get().Keys.ToList())
            CheckSystem(system);
    }

    protected override void OnDisable() => GlobalParticleSpawner.OnSystemRegistered -= CheckSystem;

    protected override void OnFrame()
    {
        timer += Time.Delta;
        foreach (var system in systems)
            if (timer >= system.Due)
                system.Due = timer + Play(system);
    }

    /// <summary>Returns the seconds until the next time.</summary>
    static float Play(SystemSettings system)
    {
        var pause = Chance.Range(system.Intervals.Left, system.Intervals.Right);
        if (system.Instance is not { } effect || system.Spawners.Count == 0)
            return pause;
        effect.Transform.Position = Chance.Pick(system.Spawners).Position;
        effect.Play();
        return float.Lerp(pause, pause / system.Spawners.Count, Math.Clamp(system.IntervalKoef, 0, 1));
    }
}
