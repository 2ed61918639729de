/*
 * Completes a quest once the town holds Count matching entities. Progress is recounted from the
 * town at each confirmed site or finished building, not tallied from events. Listen fixes the
 * target and subscribes to the global events, and StopListening removes the same handlers. Item
 * changes only refresh whether the next piece can be paid for, using the price cached in
 * currentPack.
 */
using System.Globalization;

namespace Tervik.Town.Shop;

/// <summary>Asks the player to build so many of something.</summary>
[StageName("Quests/Build")]
public sealed class QuestLogicBuild : QuestLogic
{
    public enum Kind { ByKind, ByCategory }

    const string CountKey = "c";

    [Designer] string category = "";

    EntityBuildData? currentPack;

    [Designer] public Kind SelectionType { get; set; }

    /// <summary>What to build; for a category, what tells the price.</summary>
    [Designer] public EntityData? Data { get; set; }

    /// <summary>The number of the category.</summary>
    public int Category { get => field != 0 ? field : field = Database.GetCategoryHash(category); set; }

    /// <summary>How many there have to be. Below 0 it is how many more than when the quest began.</summary>
    [Designer] public int Count { get; set; } = 1;

    /// <summary>Whether it is finished as soon as it is placed.</summary>
    [Designer] public bool AutomaticSpeedUp { get; set; }

    /// <summary>Whether what is still being built counts.</summary>
    [Designer] public bool IncludeIncomplete { get; set; }

    /// <summary>
    /// Also the stem of the language key for the description, so a category needs a text under its
    /// number, such as "12_info" for category 12.
    /// </summary>
    string ObjectiveName => SelectionType == Kind.ByCategory ? Category.ToString(CultureInfo.InvariantCulture) : Data?.Name ?? "null";

    IEnumerable<EntityBase> Matching =>
        SelectionType == Kind.ByCategory ? PlayerEntities.Current.GetEntities(Category) : PlayerEntities.Current.GetEntities(Data);

    /// <summary>
    /// Finished entities count in any case, sites only if IncludeIncomplete is on and they are set.
    /// Two houses and one set site give 3 with it, 2 without.
    /// </summary>
    public int GetProgress() => Matching.Count(entity => entity is not EntityBuilder site || IncludeIncomplete && site.IsSet);

    public override QuestActions.Objective GetObjectivesInfo() => new(
        this,
        $"{Language.Get("QuestBuild")}: {ObjectiveName.CapitalLocalize()}",
        Language.Get($"{ObjectiveName}_info"),
        SelectionType == Kind.ByKind ? Data?.Icon : null,
        GetProgress(),
        Count);

    /// <summary>Leads to the nearest site, or else to the shop.</summary>
    public override void Show()
    {
        // Takes in sites that GetProgress leaves out, so the player is led to unfinished work
        // before the shop.
        var sites = Matching.OfType<EntityBuilder>().ToList();
        if (sites.Count > 0)
            GameCamera.Instance.ShowObject(Root, GameCamera.Instance.FindNearest(sites), false);
        else if (SelectionType == Kind.ByCategory)
            ShopWindow.Show(Category);
        else
            ShopWindow.Show(Data);
    }

    public override JsonObject Serialize()
    {
        var data = base.Serialize();
        data[CountKey] = Count;
        return data;
    }

    public override void Deserialize(JsonObject? data)
    {
        base.Deserialize(data);
        // Without a saved value the designer's Count stays.
        Count = data.Get(CountKey, Count);
    }

    protected override void Listen()
    {
        // Turns a relative target into a total: with 2 standing and Count at -3 it becomes 2 + 3 =
        // 5. Being positive and saved, it isn't converted again.
        if (Count < 0)
            Count = GetProgress() - Count;
        EntityBuilder.OnGlobalConfirm += CheckSite;
        EntityBuilder.OnGlobalBuilt += CheckBuilding;
        PlayerItems.OnGlobalItemsUpdate += CheckItems;
        FindPack();
        CheckPrice();
    }

    protected override void OnStart()
    {
        // The town may hold enough already, and then no build event need follow to complete the
        // quest.
        if (GetProgress() >= Count)
            Complete();
    }

    protected override void OnOwnerEnd() => currentPack = null;

    protected override string Autoname() => $"Build: {ObjectiveName}";

    protected override void StopListening()
    {
        EntityBuilder.OnGlobalConfirm -= CheckSite;
        EntityBuilder.OnGlobalBuilt -= CheckBuilding;
        PlayerItems.OnGlobalItemsUpdate -= CheckItems;
    }

    void CheckSite(EntityBuilder site, bool isAccepted)
    {
        if (!isAccepted)
            return;
        Check(site.EntityData);
        // Check returns nothing, so the match is tested again here; otherwise other sites would be
        // finished for free too.
        if (AutomaticSpeedUp && IsMatching(site.EntityData))
            site.BuildTimerComplete();
    }

    void CheckBuilding(EntityBase building, bool isBuilt)
    {
        if (isBuilt)
            Check(building.EntityData);
    }

    void Check(EntityData built)
    {
        if (!IsMatching(built))
            return;
        if (GetProgress() >= Count)
            Complete();
        // The next one may have another price.
        currentPack = null;
        onProgressUpdate.Execute();
    }

    void CheckItems(int id, double change, SceneObject? source)
    {
        var pack = FindPack();
        // With no pack there is no item to compare, so any change leads to CheckPrice, which then
        // sets IsProgressReady to false.
        if (pack == null || pack.Item.id == id)
            CheckPrice();
    }

    EntityBuildData? FindPack() => currentPack ??= Data?.GetData<ComponentShopData>()?.GetPack(Player.Current);

    /// <summary>
    /// Reads the cached pack without looking it up, so FindPack has to run first.
    /// </summary>
    void CheckPrice() => IsProgressReady = currentPack != null && PlayerItems.Current.CanRemoveItem(currentPack.Item);

    bool IsMatching(EntityData built) => SelectionType == Kind.ByCategory ? built.Category == Category : built == Data;
}
