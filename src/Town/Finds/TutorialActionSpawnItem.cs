using System.Globalization;

namespace Tervik.Town.Finds;

/// <summary>Leaves an item on the map, for the player to pick up.</summary>
[StageName("Misc/SpawnItem")]
public sealed class TutorialActionSpawnItem : TutorialActionAtOnce
{
    [Designer] Item? Item { get; set; }
    [Designer] Vector3 Position { get; set; }

    /// <summary>Shown instead of the item's own picture.</summary>
    [Designer] Sprite? CustomImage { get; set; }

    protected override void Act()
    {
        if (Item != null && ItemObject.Create(Item, Position) is { } thing && CustomImage != null)
            thing.Sprite.Sprite = CustomImage;
    }

    protected override string Autoname() =>
        Item?.Data == null ? base.Autoname() : string.Create(CultureInfo.InvariantCulture, $"{base.Autoname()} {Item.Name} x {Item.Count}");
}
