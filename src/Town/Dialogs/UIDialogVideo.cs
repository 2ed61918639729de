/*
 * Fills in the reward and the watch button. A press starts the video, with Reward as a callback
 * that adds the item, calls OnWatched and closes the dialog.
 */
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
        // The part is reused, so without this a press would also run the handlers of earlier
        // dialogs.
        WatchButton.Clicked.Clear();
        WatchButton.Clicked.Raised += () => RewardVideo.Watch(video.ActionID, () => Reward(owner, video), owner.Close);
        // Asked only here, at Init; a reward in coins stays hidden even when a video is ready.
        Panel.IsOn = video.RecievedItem.id != Item.CoinID && AdsTervik.RewardVideoReady(video.ActionID);
    }

    static void Reward(UIDialog owner, UIDialog.VideoButton video)
    {
        PlayerItems.Current.AddItem(video.RecievedItem, null, ProcessMethod.NoCheck, DisplayType.Popup);
        video.OnWatched?.Invoke();
        owner.Close();
    }
}
