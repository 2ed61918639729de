/*
 * Keeps a quest box in step with the offer wall: a tap shows the offers, and a change of the
 * offers or of the language writes mode and texts anew.
 */
namespace Tervik.Town.Bank;

/// <summary>Leads to the offers of others.</summary>
public sealed class TapjoyViewController : LanguageReciever
{
    [Designer] UIQuestBox questBox = null!;
    [Designer] string titleText = "tapjoy_quest_title";
    [Designer] string descriptionText = "tapjoy_quest_description";

    public override void ChangedLanguage(LanguageCode code) => Refresh();

    protected override void OnWake()
    {
        questBox.QuestButtonTap += OfferWallTervik.ShowOffers;
        OfferWallTervik.OnOffersChanged += Refresh;
        Refresh();
    }

    protected override void OnDestroy() => OfferWallTervik.OnOffersChanged -= Refresh;

    /// <summary>
    /// The mode is 1 while offers are cached and 0 otherwise.
    /// </summary>
    void Refresh() => (questBox.Mode, questBox.Title, questBox.Description) = ((byte)(OfferWallTervik.OffersCached ? 1 : 0), Language.Get(titleText), Language.Get(descriptionText));
}
