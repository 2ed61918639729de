/*
 * Asks before the game is left, and decides what the back key does. It listens to
 * GUIManager.OnReturn from Initialize until OnDestroy, so also while it is closed; that is how the
 * key can open it.
 */
namespace Tervik.Town.Settings;

/// <summary>Asks whoever wants to leave the town whether he really does.</summary>
public sealed class QuitWindow : BannerRouterWindow
{
    [Designer] Button closeButton = null!;
    [Designer] Button QuitButton = null!;
    [Designer] Button MoreAppsButton = null!;

    /// <summary>The back key was pressed. It closes windows and answers questions first.</summary>
    public void OnReturn(bool _wasanywindowopened)
    {
        if (_wasanywindowopened || !Player.Active.IsCurrent())
            return;
        // One press does only one of these: an open question is declined before windows are
        // closed, and this window opens only when there is neither.
        if (UIConfirmAction.Instance.IsOpened)
            UIConfirmAction.Instance.Decline();
        else if (GUIManager.AnyWindowsOpened(ignoreSecondary: false))
            GUIManager.CloseAllWindows(false);
        else
            Open();
    }

    public void MoreAppsButtonClick()
    {
        OfferWallTervik.ShowOffers();
        Close();
    }

    public override void Initialize()
    {
        base.Initialize();
        GUIManager.OnReturn += OnReturn;
        closeButton.Clicked.Raised += Close;
        QuitButton.Clicked.Raised += NativeTools.QuitApplication;
        MoreAppsButton.Clicked.Raised += MoreAppsButtonClick;
    }

    protected override void OnDestroy() => GUIManager.OnReturn -= OnReturn;

    protected override void OnOpen()
    {
        base.OnOpen();
        // Asked at each opening, since offers may have been cached in the meantime.
        MoreAppsButton.SceneObject.IsOn = OfferWallTervik.OffersCached;
    }
}
