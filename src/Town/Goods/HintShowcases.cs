/*
 * Fills the item hint with fixed samples: a single brick, a long text and a recipe with four
 * ingredients.
 */
namespace Tervik.Town.Goods;

sealed class ItemHint : Showcase
{
    public override void Open() => GUIManager.GetWindow<UIItemHint>()!.Init(Some("brick", 1), null);
}

sealed class LongHint : Showcase
{
    /// <summary>
    /// The description is repeated eight times to give the hint a long text to hold.
    /// </summary>
    public override void Open() => GUIManager.GetWindow<UIItemHint>()!.Init(
        "gem".CapitalLocalize(), string.Join(" ", Enumerable.Repeat("gem_info".Localize(), 8)), Item.Gem.Icon, null);
}

sealed class RecipeHint : Showcase
{
    public override void Open() => GUIManager.GetWindow<UIItemHint>()!.Init(
        new ItemCraftData { Item = Some("pie", 1), Components = [Some("apple", 3), Some("flour", 12), Some("egg", 2), Some("butter", 1)], Time = 5400 }, null, false);
}
