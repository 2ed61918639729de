namespace Tervik.Town.Goods;

/// <summary>Something that gives items when it is cleared away.</summary>
public interface IGiver
{
    IEnumerable<ItemLight> Gives { get; }
}
