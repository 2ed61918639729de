namespace Tervik.Town.Fair;

/// <summary>The trader's own wagon: it stays away until everything is sold.</summary>
public sealed class TraderWagon : DeliveryWagon
{
    protected override void OnAway() => body.IsOn = false;
}
