namespace Tervik.SDK.Items;

/// <summary>Some number of one item.</summary>
public interface IItem
{
    int id { get; set; }
    double Count { get; set; }
    ItemData? Data { get; set; }

    void CopyFrom(IItem source);
}
