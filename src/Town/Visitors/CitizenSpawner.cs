namespace Tervik.Town.Visitors;

/// <summary>Lets those move into the town who like what the player has made of it.</summary>
public sealed class CitizenSpawner : Component
{
    /// <summary>Somebody who may live here, and what he expects.</summary>
    public sealed class MobKind
    {
        [Designer] public EntityData Entity { get; private set; } = null!;
        [Designer] public int Level { get; private set; } = 1;
        [Designer] public QuestData[] NeededQuests { get; private set; } = [];

        /// <summary>What has to stand in the town.</summary>
        [Designer] public EntityData[] PlayerGot { get; private set; } = [];

        /// <summary>Where he comes from.</summary>
        [Designer] public Vector3 HomePoint { get; private set; }
    }

    const float FirstWait = 1;

    /// <summary>Seconds from one to the next.</summary>
    static readonly FloatPair pause = new(1, 4);

    Routine? loading;
    bool isEnabled = true;

    [Designer] MobKind[] mobs = [];

    static CitizenSpawner() => Statics.OnReset(() => Instance = null);

    public static CitizenSpawner? Instance { get; private set; }

    /// <summary>Whether more come now. A load and a new level bring some in any case.</summary>
    public new bool IsEnabled
    {
        get => isEnabled;
        set
        {
            if (isEnabled == value)
                return;
            isEnabled = value;
            if (value)
                DoSpawn(Player.Active);
            else
                CleanupMobs();
        }
    }

    public void DoSpawn(Player player) => this.StartCoroutine(MobSpawnRoutine(player), ref loading);

    public void CleanupMobs() => this.StopCoroutine(ref loading);

    /// <summary>Those whose wishes a town fulfils.</summary>
    public static List<MobKind> FilterMobs(Player player, IEnumerable<MobKind> kinds) =>
        [.. kinds.Where(kind => kind.Level <= player.level
            && Array.TrueForAll(kind.NeededQuests, quest => player.Quests()!.IsComplete(quest))
            && Array.TrueForAll(kind.PlayerGot, thing => player.Entities()!.GetEntity(thing) != null))];

    protected override void OnWake()
    {
        Instance = this;
        Player.OnBeforeLoad += OnBeforeLoad;
        Player.OnAfterLoaded += OnAfterLoaded;
        Player.OnLevelUp += OnLevelUp;
    }

    protected override void OnDestroy()
    {
        Player.OnBeforeLoad -= OnBeforeLoad;
        Player.OnAfterLoaded -= OnAfterLoaded;
        Player.OnLevelUp -= OnLevelUp;
    }

    void OnBeforeLoad(Player player, bool isFirst)
    {
        CleanupMobs();
        EntityCitizen.ResetTimer();
    }

    void OnAfterLoaded(Player player, bool isFirst) => DoSpawn(player);

    void OnLevelUp(Player player)
    {
        DoSpawn(player);
        // Perhaps there are orders from this level on.
        if (player.Loaded && player.IsCurrent())
            EntityCitizen.StartTimer();
    }

    IEnumerator MobSpawnRoutine(Player player)
    {
        yield return Wait.Seconds(FirstWait);
        var welcome = FilterMobs(player, mobs);
        for (var i = 0; i < mobs.Length; i++)
        {
            CreateMob(welcome, player);
            yield return Wait.Seconds(pause.GetRandom());
        }
        loading = null;
    }

    static void CreateMob(List<MobKind> kinds, Player player)
    {
        var town = player.Entities()!;
        if (kinds.FindAll(kind => town.GetEntity(kind.Entity) == null) is { Count: > 0 } missing && Chance.Pick(missing) is var kind)
            EntityBase.Create(kind.Entity, kind.HomePoint, null, town);
    }
}
