namespace Tervik.SDK.Items;

/// <summary>The present values of an item, with all changes that features make to them.</summary>
public static class ExGamePricing
{
    public static double FinalPrice(this ItemData? item) => GamePricing.GetFinalPrice(item);

    public static int FinalTime(this ItemData? item) => GamePricing.GetFinalTime(item);

    public static double FinalExp(this ItemData? item) => GamePricing.GetFinalExp(item);
}
