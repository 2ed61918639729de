namespace Tervik.SDK;

/// <summary>Forwards events to one service. It takes those it names, and all that no handle names.</summary>
public abstract class StatisticsHandle : Component
{
    [Designer] List<string> supportedTags = [];
    [Designer] List<string> supportedPurchaseTags = [];

    /// <summary>Under which its state is kept.</summary>
    public abstract string GetKey { get; }

    public abstract void SetEvent(string eventName, int level, string?[]? eventData);

    public abstract void SetEventPayment(string eventName, int level, string type, float price);

    /// <summary>Sends what was held back.</summary>
    public abstract void SendEvents();

    /// <summary>The state to keep until the next run; null for none.</summary>
    public virtual JsonObject? Serialize() => null;

    public virtual void Deserialize(JsonObject data) { }

    public IEnumerable<string> GetAllSupportedTags() => supportedTags.Concat(supportedPurchaseTags);

    public bool IsTagSupported(string tag) => GetAllSupportedTags().Contains(tag);
}
