namespace Tervik.Town.BuildShop;

/// <summary>A place for animals, of which the shop tells how many find room.</summary>
public interface IYard
{
    int maxUnits { get; }

    /// <summary>The animal.</summary>
    EntityData? UnitType { get; }
}
