namespace Tervik.Town.Goods;

/// <summary>Something that gives items without a recipe, when it is cleared away for example.</summary>
public interface IGiver
{
    IEnumerable<ItemLight> Gives { get; }

    /// <summary>Whether the player can have them from it by now.</summary>
    bool IsReachable => true;
}
