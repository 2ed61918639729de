namespace Tervik.Town.Dialogs;

/// <summary>Gives an item for watching a video. It shows only while there is a video.</summary>
public sealed class UIDialogVideo : UIDialogPart
{
    [Designer] Image Icon = null!;
    [Designer] Text CountText = null!;
    [Designer] Button WatchButton = null!;
    [Designer] SceneObject Panel = null!;

    public override void Init(UIDialog owner, UIDialog.Data data, ref Action? onClosed)
    {
        var video = (UIDialog.VideoButton)data;
        (Icon.Sprite, CountText.Value) = (video.RecievedItem.Icon, $"x{video.RecievedItem.Count.ToStringShortened()}");
        WatchButton.Clicked.Clear();
        WatchButton.Clicked.Raised += () => AdsTervik.ShowRewardVideo(wasWatched => End(owner, video, wasWatched), video.ActionID);
        Panel.IsOn = video.RecievedItem.id != Item.CoinID && AdsTervik.RewardVideoReady(video.ActionID);
    }

    static void End(UIDialog owner, UIDialog.VideoButton video, bool wasWatched)
    {
        if (wasWatched)
        {
            PlayerItems.Current.AddItem(video.RecievedItem, null, ProcessMethod.NoCheck, DisplayType.Popup);
            video.OnWatched?.Invoke();
        }
        else
            SoaringText.Show("ads_skipped".Localize(), 1);
        owner.Close();
    }
}
