namespace Tervik.Town.Lessons;

/// <summary>Waits until the player has so many of an item.</summary>
[StageName("Conditions/ItemCollected")]
public sealed class TutorialConditionsOnItemCollected : TutorialCondition
{
    [Designer] ItemData? ItemData { get; set; }
    [Designer] int Count { get; set; } = 1;

    /// <summary>Whether what he had before is enough.</summary>
    [Designer] bool instantComplete { get; set; } = true;

    protected override bool Holds() => instantComplete && HasEnough();

    protected override void Subscribe()
    {
        PlayerItems.ItemUpdatedEventEndGlobal += OnItem;
        Player.OnActiveChanged += OnArrive;
    }

    protected override void Unsubscribe()
    {
        PlayerItems.ItemUpdatedEventEndGlobal -= OnItem;
        Player.OnActiveChanged -= OnArrive;
    }

    protected override string Autoname() => $"Item Collected: {ItemData?.Name ?? "None"} x {((double)Count).ToStringShortened()}";

    bool HasEnough() => PlayerItems.Current.CanRemoveItem(ItemData?.ID ?? -1, Count);

    void OnItem(Player player, int id, double count, SceneObject? source, DisplayType display, bool isFirst) =>
        CompleteIf(player.IsCurrent() && Player.Active.IsCurrent() && id == ItemData?.ID && (count > 0 || instantComplete) && HasEnough());

    /// <summary>What he gains on a visit counts when he is back.</summary>
    void OnArrive(Player host) => CompleteIf(host.IsCurrent() && Holds());
}
