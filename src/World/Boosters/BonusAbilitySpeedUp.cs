/*
 * Keeps one shared flag for the daily speed-up: setting Available to false uses it up, and a
 * change of date, noticed on saving or activation, brings it back. Without the subscription
 * booster, Available reads false and ignores what is set.
 */
namespace Tervik.SDK;

/// <summary>A free speed-up for subscribers, once a day.</summary>
public sealed class BonusAbilitySpeedUp : BonusAbility
{
    static bool dateChanged = true;

    static BonusAbilitySpeedUp() => Statics.OnReset(() => dateChanged = true);

    public static bool Available
    {
        get => dateChanged && VIP.BoosterIsUnlocked(VIP.BoosterType.Subscribtion);
        set
        {
            if (VIP.BoosterIsUnlocked(VIP.BoosterType.Subscribtion))
                dateChanged = value;
        }
    }

    public override JsonObject Serialize()
    {
        var data = new JsonObject { ["dc"] = dateChanged };
        // Comes after the data is built, so a new day noticed here reaches only the next save.
        dateChanged |= Player.Current.IsDateChangedNow;
        return data;
    }

    protected override void OnActivate(JsonObject? data) => dateChanged = data.Get("dc", true) || Player.Current.IsDateChanged;
}
