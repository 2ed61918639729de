namespace Tervik.Town.Shop;

/// <summary>Something whose use isn't seen from what it makes.</summary>
public interface IExplained
{
    string Explain();
}
