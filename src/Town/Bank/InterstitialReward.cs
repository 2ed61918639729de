namespace Tervik.Town.Bank;

/// <summary>Thanks the player with a gift for an advertisement that came between.</summary>
public sealed class InterstitialReward : Component
{
    [Designer] List<Item> rewardItems = [];
    [Designer] string title = "inter_title";
    [Designer] string message = "inter_message";
    [Designer] string button = "inter_button";

    public void GiveReward(bool isOk, string window, string source)
    {
        if (isOk)
            GiveReward();
    }

    protected override void OnStart()
    {
        if (rewardItems.Count > 0)
            InterstitialsTervik.OnInterShown += GiveReward;
    }

    protected override void OnDestroy() => InterstitialsTervik.OnInterShown -= GiveReward;

    /// <summary>The player has the gift at once. It flies to him when he has seen what it is.</summary>
    void GiveReward()
    {
        PlayerItems.EffectDelayBegin();
        PlayerItems.Current.AddItems(rewardItems, null, ProcessMethod.NoCheck, DisplayType.Drop);
        var gains = PlayerItems.EffectDelayEnd();
        UIDialog.Show(title.Localize(), ShowGains, new UIDialog.ItemList(rewardItems, message.Localize()), new UIDialog.ButtonDefault(button.Localize(), () =>
        {
            ShowGains();
            UIBank.Open(Item.GemID, adsSticker: true);
        }));

        void ShowGains() => PlayerItems.EffectDelayExecute(gains, -1);
    }
}
