namespace Tervik.SDK.Plugins;

/// <summary>Asks the player for a review in the store. A platform that can do so derives from this.</summary>
public class IAPReview
{
    static IAPReview() => Statics.OnReset(() => Instance = null);

    public static IAPReview? Instance { get; set; }

    /// <param name="onComplete">Told whether the player was asked.</param>
    public virtual void Review(Action<bool>? onComplete) => onComplete.Execute(false);
}
