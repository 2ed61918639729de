namespace Tervik.World.OfferWall;

/// <summary>Opens the offer wall, and is there only while there is one.</summary>
public sealed class UIOfferWallButton : Component
{
    public void Refresh() => SceneObject.IsOn = OfferWallTervik.OffersCached;

    public void ShowOffer() => OfferWallTervik.ShowOffers();

    protected override void OnWake()
    {
        OfferWallTervik.OnOffersChanged += Refresh;
        Refresh();
    }

    protected override void OnDestroy() => OfferWallTervik.OnOffersChanged -= Refresh;
}
