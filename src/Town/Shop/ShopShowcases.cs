/*
 * Opens the shop for a showcase, either plainly or at the bakery with its hint, which needs an
 * initialized ShopWindow.
 */
namespace Tervik.Town.Shop;

sealed class BuildShopWindow : Showcase
{
    public override void Open() => ShopWindow.Show();
}

sealed class BuildShopHint : Showcase
{
    public override void Open()
    {
        var bakery = EntityDatabase.Instance["bakery"]!;
        ShopWindow.Show(bakery);
        ShopWindow.instance!.HintShow(bakery, ShopWindow.instance.Transform.Position);
    }
}
