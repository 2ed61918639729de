namespace Tervik.Town.Ruins;

/// <summary>Sends explorers to ruins, keeps what they bring until it is collected, and remembers the player's collections.</summary>
public sealed partial class EntityLaboratory : EntityUnlockable
{
    /// <summary>Who is at which ruins. Somebody who is back stays until his finds are collected or others are to be sent.</summary>
    readonly List<Research> currentResearches = [];

    /// <summary>In the order in which they are offered.</summary>
    [Designer] List<ExplorerSettings> _explorerSettings = [];

    /// <summary>The own player's.</summary>
    public static EntityLaboratory? Current => PlayerEntities.Current.GetEntity<EntityLaboratory>();

    public List<EntityData> GetMobs() => [.. _explorerSettings.Select(explorer => explorer.Mob).OfType<EntityData>().Distinct()];

    public ExplorerSettings? GetExplorerSettings(EntityData? _mobData) => _explorerSettings.Find(explorer => explorer.Mob == _mobData);

    /// <summary>Somebody who has time.</summary>
    public EntityData? RandomMob() => _explorerSettings.FindAll(explorer => explorer.Level <= Player.level && !IsBusy(explorer.Mob)).GetRandom()?.Mob;

    /// <param name="_mob">Anybody when null.</param>
    public bool CanResearch(EntityBase _ruin, EntityData? _mob)
    {
        _mob ??= RandomMob();
        return _mob != null && !IsBusy(_mob) && GetExplorerSettings(_mob)?.Level <= Player.level;
    }

    public void RegisterResearch(EntityBase _ruin, EntityData _mob) => currentResearches.Add(new(_ruin, _mob));

    public void CompleteResearh(EntityBase _ruin) => currentResearches.RemoveAll(research => research.Ancient == _ruin);

    /// <summary>Whoever is back has time again.</summary>
    public void CleanUp() => currentResearches.RemoveAll(research => research.Ancient is not EntityRuins { IsResearch: true });

    public EntityData? GetMob(EntityRuins _currentRuins) => currentResearches.Find(research => research.Ancient == _currentRuins)?.Mob;

    /// <summary>How long somebody is away.</summary>
    public EntityJob? MobTimer(EntityData _mob) => (currentResearches.Find(research => research.Mob == _mob)?.Ancient as EntityRuins)?.CurrentJob;

    public ExplorerSettings? ResearchSettings(EntityBase _ruin) => _ruin is EntityRuins ruins && GetMob(ruins) is { } mob ? GetExplorerSettings(mob) : null;

    public RuinsBonusSettings.LevelUpData? NextBonus(EntityRuins _ruins) => _ruins.GetNewBonus(_ruins.CurrentLevel);

    /// <summary>The ruins to which the way leads from others, beyond those that were searched already.</summary>
    public EntityRuins? FindNext(EntityRuins current)
    {
        var unseen = Controller.GetEntities<EntityRuins>();
        EntityRuins? next = current;
        do
        {
            unseen.Remove(next);
            next = unseen.FindLast(ruins => ruins.PrevEntity == next.EntityData && ruins.EntityData != next.EntityData);
        }
        while (next is { CurrentLevel: > 0 });
        return next;
    }

    /// <summary>The ruins that the player should search next: the first of a chain, or where the way has led from there.</summary>
    public EntityRuins? CurrentEntityAncient()
    {
        var first = Controller.GetEntities<EntityRuins>().FindLast(ruins => ruins.PrevEntity == ruins.EntityData);
        return first is { CurrentLevel: > 0 } ? FindNext(first) : first;
    }

    public void ShowCurrentAncient() => ShowEntity(CurrentEntityAncient());

    /// <summary>Takes the camera to something, if that can be seen.</summary>
    public static void ShowEntity(EntityBase? entity)
    {
        if (entity?.ViewObjectTransform is not { } place)
            return;
        GameCamera.Instance.Follow(place, false);
        GameCamera.Instance.Zoom(GameCamera.ZoomLevel.Close, false);
    }

    public override void Destroy(bool isClearing, bool removeViewObject)
    {
        ForgetCollections();
        base.Destroy(isClearing, removeViewObject);
    }

    protected override void Init()
    {
        base.Init();
        if (Player.IsCurrent())
            WatchCollections();
    }

    bool IsBusy(EntityData? explorer) => currentResearches.Exists(research => research.Mob == explorer);
}
