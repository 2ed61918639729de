/*
 * Ties the shop's settings and data types together; the rules of buying are in ComponentShopData.
 */
namespace Tervik.SDK.Entities;

/// <summary>Lets the player buy entities.</summary>
public sealed class ComponentShop : ComponentController<ComponentShopSettings, ComponentShopData>
{
    public override string NameShort => "SHOP";
    public override string NameFull => "Shop";
}

public sealed class ComponentShopSettings : ComponentSettings<ComponentShop>;
