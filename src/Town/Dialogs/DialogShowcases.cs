/*
 * Opens sample dialogs with fixed items and numbers, one for each Showcase, by way of Messages,
 * Payment or UIDialog itself. The callbacks handed over are null or empty.
 */
namespace Tervik.Town.Dialogs;

sealed class QuestionDialog : Showcase
{
    /// <summary>
    /// Of the two buttons the last becomes the default one and "cancel" a blue one.
    /// </summary>
    public override void Open() => Messages.ShowDialog("no_room".Localize(), null, "no_room_info".Localize(), "cancel".Localize(), "fair".Localize());
}

sealed class ShortageDialog : Showcase
{
    public override void Open() =>
        Payment.ShowBuyDialog([Some("plank", 2), Some("nail", 12), Some("brick", 3)], () => { }, null, new(Item.Gem, 24));
}

sealed class StorageDialog : Showcase
{
    /// <summary>
    /// 96 of 100 with 25 to be added shows a storage that would overflow.
    /// </summary>
    public override void Open() => UIDialog.Show(
        "barn".CapitalLocalize(),
        new UIDialog.StorageProgressbar(96, 100, 25, Item.Coin.Icon),
        new UIDialog.ItemListBuy([Some("plank", 2), Some("nail", 12), Some("coin", 3000)], "no_room_info".Localize()),
        new UIDialog.ButtonConfirm());
}

sealed class FormDialog : Showcase
{
    /// <summary>
    /// The timer's bar starts at 6000 - 4000 = 2000 of 6000, a third full.
    /// </summary>
    public override void Open() => UIDialog.Show(
        "rate_report".Localize(),
        new UIDialog.TextInput("report_write".Localize(), null),
        new UIDialog.TimerProgressbar(Clocks.time + 4000, 6000, null, () => { }, Item.Coin.Icon),
        new UIDialog.ButtonRed("cancel".Localize()),
        new UIDialog.ButtonDefault("naw_button".Localize(), Item: new(Item.Gem, 1200)));
}
