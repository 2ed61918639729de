using System.Diagnostics.CodeAnalysis;

namespace Tervik.SDK.Items;

/// <summary>A plain number of an item in a designer's table.</summary>
public sealed class ItemLight : IItem
{
    [Designer] ItemData? item;
    [Designer] int _id = -1;
    Item? asItem;

    public ItemLight() { }

    /// <inheritdoc cref="Item(string, AssetFinder)"/>
    public ItemLight(string text, AssetFinder find) => (item, Count) = Item.Read(text, find);

    public int id
    {
        get => item?.ID ?? _id;
        set => (_id, item) = (value, null);
    }

    [Designer] public double Count { get; set; }

    public ItemData? Data { get => Item.Get(id); set => id = value?.ID ?? -1; }
    public double Weight => ItemData.WeightGet(Data, Count);

    /// <summary>Made once; later changes of the table don't reach it.</summary>
    public Item AsItem => asItem ??= new(Data, Count);

    public void CopyFrom(IItem source) => (Data, Count) = (source.Data, source.Count);

    [return: NotNullIfNotNull(nameof(light))]
    public static implicit operator Item?(ItemLight? light) => light?.AsItem;

    public static Item[] AsItems(IList<ItemLight> list) => [.. list.Select(light => light.AsItem)];
}
