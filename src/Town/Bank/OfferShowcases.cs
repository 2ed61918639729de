namespace Tervik.Town.Bank;

sealed class OfferWindow : Showcase
{
    public override void Open()
    {
        Scenes.Find<LocalStore>(withInactive: true)!.IsEnabled = true;
        var offers = Scenes.Find<SpecialOffers>()!;
        offers.Begin(offers.Offers[0]);
        GUIManager.OpenWindow<UISuperOfferInterface>();
    }
}

sealed class SubscriptionWindow : Showcase
{
    /// <summary>Without the chest of the subscribers the window wouldn't open by itself.</summary>
    public override void Open() => GUIManager.GetWindow<UISubscribe>()!.OpenForced();
}
