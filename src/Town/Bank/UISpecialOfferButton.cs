/*
 * Follows the events of SpecialOffers to show or hide its object, and while enabled counts down
 * with the ticks of the clock. OnWake subscribes and then acts on the present state, since an
 * offer may have begun before. Far from the end only whole minutes are written; near it the
 * seconds are, with another colour and particles.
 */
namespace Tervik.Town.Bank;

/// <summary>Shows on the main interface that there is an offer, and for how long.</summary>
public sealed class UISpecialOfferButton : Component
{
    [Designer] Text Timer = null!;

    /// <summary>Seconds for which the end is near.</summary>
    [Designer] int LastSecondsLength = 600;
    [Designer] ParticleSystem? LastSecondsEffect;

    /// <summary>Particles in each of these seconds.</summary>
    [Designer] int LastSecondsEmit = 3;
    [Designer] Color ColorNormal = Color.White;
    [Designer] Color ColorLastSeconds = Color.Parse("#FFB0A2");

    /// <summary>The minute that is written; -1 for none.</summary>
    long lastMinute = -1;

    protected override void OnWake()
    {
        SpecialOffers.OnOfferBegin += OfferBegin;
        SpecialOffers.OnOfferRefresh += OfferRefresh;
        SpecialOffers.OnOfferEnd += OfferEnd;
        if (SpecialOffers.Offer is { } offer)
            OfferBegin(offer, SpecialOffers.Timeout);
        else
            OfferEnd(SpecialOffers.Timeout);
    }

    protected override void OnDestroy()
    {
        SpecialOffers.OnOfferBegin -= OfferBegin;
        SpecialOffers.OnOfferRefresh -= OfferRefresh;
        SpecialOffers.OnOfferEnd -= OfferEnd;
    }

    protected override void OnEnable() => Clocks.OnTick += Tick;
    protected override void OnDisable() => Clocks.OnTick -= Tick;

    void OfferBegin(OfferType offer, long end)
    {
        OfferRefresh(offer, end);
        // OnWake comes here too, so the window also opens when the button wakes during a running
        // offer.
        GUIManager.OpenWindow<UISuperOfferInterface>();
    }

    void OfferRefresh(OfferType offer, long end)
    {
        SceneObject.IsOn = true;
        // Forgets the written minute, so that the Tick below writes the text even if the minute is
        // the same.
        lastMinute = -1;
        Tick();
    }

    void OfferEnd(long nextStart) => SceneObject.IsOn = false;

    void Tick()
    {
        if (SpecialOffers.Offer == null)
            return;
        var remaining = Math.Max(0, SpecialOffers.Timeout - Clocks.time);
        var isNearEnd = remaining < LastSecondsLength;
        Timer.Color = isNearEnd ? ColorLastSeconds : ColorNormal;
        if (isNearEnd)
        {
            LastSecondsEffect?.Emit(LastSecondsEmit);
            // Should the offer be prolonged beyond the last seconds, the minute is then written
            // again.
            lastMinute = -1;
            Timer.Value = Language.SecToTime(remaining);
        }
        else if (remaining / 60 != lastMinute)
        {
            // With 3725 seconds left the minute is 62 and the text stands for 3720; it changes
            // when 3719 are left.
            lastMinute = remaining / 60;
            Timer.Value = Language.SecToTime(lastMinute * 60);
        }
    }
}
