namespace Tervik.Town.Waiting;

/// <summary>A label that tells of a booster which makes the shown wait shorter.</summary>
public interface IBoosterLabel
{
    VIP.BoosterType bonus { get; }
    void SetEnable(bool isEnabled);
}
