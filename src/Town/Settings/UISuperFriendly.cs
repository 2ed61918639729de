/*
 * Loads a promo banner on opening and hides the banner's whole parent object when there is no
 * current promo.
 */
namespace Tervik.Town.Settings;

/// <summary>Shows another game.</summary>
public sealed class UISuperFriendly : BannerRouterWindow
{
    public void SetVisibleBanner(bool visible) => bannerButton.Transform.Parent!.SceneObject.IsOn = visible;

    protected override void OnOpen()
    {
        LoadBanner();
        SetVisibleBanner(CurrentPromo != null);
        base.OnOpen();
    }
}
