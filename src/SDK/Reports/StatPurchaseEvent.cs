namespace Tervik.SDK;

/// <summary>The names of the events that bring in money.</summary>
public class StatPurchaseEvent : CustomEnum<string>
{
    public static readonly StatPurchaseEvent inapp_valid = new("inapp_valid");
    public static readonly StatPurchaseEvent ad_reward = new("ad_reward");

    public StatPurchaseEvent() { }

    public StatPurchaseEvent(string value) : base(value) { }
}
