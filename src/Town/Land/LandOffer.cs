/*
 * Answers a selected area with a message or a dialog while the component is enabled. If the area
 * has a finish time, TryUnlock is attempted first, and when it fails the player may pay gems to
 * hurry. Without one, the controller's reason is shown before the hint about neighbours, and land
 * that passes both tests is offered for sale. Both offers go through Ask, which takes the action
 * to run as a delegate.
 */
namespace Tervik.Town.Land;

/// <summary>Answers a tap on closed land: sells it, opens it when it has been cleared, or tells what is missing.</summary>
public sealed class LandOffer : Component
{
    const float MessageTime = 2;

    protected override void OnEnable() => AreaManager.OnAreaSelected += Answer;

    protected override void OnDisable() => AreaManager.OnAreaSelected -= Answer;

    static void Answer(Area area)
    {
        AudioController.Play(AudioController.SoundUITap, 1);
        AreaManager.ShowHighlight(area);
        if (area.UnlockFinishTime > 0)
        {
            if (!area.TryUnlock())
                OfferToHurry(area);
        }
        else if (AreaManager.Controller.GetAreaUnlockable(area) is { } reason)
            Messages.Show(reason, MessageTime);
        else if (!area.EnabledForOpen)
            Messages.Show(Language.Get("NeighboursFirst"), MessageTime);
        else
            Sell(area);
    }

    static void Sell(Area area)
    {
        var time = area.UnlockTime;
        var text = time < 1 ? Language.Get("land_offer") : Language.Get("land_offer_time", Language.SecToTime(time));
        Ask("land_for_sale", text, area.Price, "land_buy", () => area.TryUnlock());
    }

    static void OfferToHurry(Area area)
    {
        // One whole number serves both the text and the price; the cast cuts 90.7 to 90.
        var left = (int)(area.UnlockFinishTime - Clocks.time);
        var text = Language.Get("land_clearing_left", Language.SecToTime(left));
        Ask("land_clearing", text, [new(Item.Gem, GamePricing.SpeedUpPrice(left))], "land_hurry", area.SpeedUp);
    }

    static void Ask(string title, string text, List<Item> price, string yes, Action agreed) =>
        Messages.ShowDialog(title.Localize(), answer =>
        {
            // Comes before the test of the answer, so that a refusal clears the highlight too.
            AreaManager.ShowHighlight(null);
            if (answer == 1)
                agreed();
        }, text, price, "cancel".Localize(), yes.Localize());
}
