namespace Tervik.SDK;

/// <summary>Tells the social network what was bought.</summary>
public sealed class StatisticsHandleFacebook : StatisticsHandle
{
    public override string GetKey => "fbk";

    public override void SetEvent(string eventName, int level, string?[]? eventData) { }

    public override void SetEventPayment(string eventName, int level, string type, float price)
    {
        if (SocialNetwork.IsInitialised)
            SocialNetwork.LogPurchase(price, type);
    }

    public override void SendEvents() { }

    protected override void OnStart()
    {
        if (!SocialNetwork.IsInitialised)
            SocialNetwork.Initialise();
    }
}
