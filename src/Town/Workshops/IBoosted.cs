namespace Tervik.Town.Workshops;

/// <summary>Something whose work a booster can make shorter.</summary>
public interface IBoosted
{
    VIP.BoosterType TimeBooster { get; }
}
