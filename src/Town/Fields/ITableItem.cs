namespace Tervik.Town.Fields;

/// <summary>A product that can be taken right where it is seen.</summary>
public interface ITableItem
{
    EntityProduction? Drop { get; }
    bool TryClaim();
}
