namespace Tervik.SDK.BannerRouter;

/// <summary>Shows another game and what installing it earns. A tap leads to its page. A button stands on or below the object.</summary>
public class BannerButton : Component
{
    [Designer] Text? text;
    [Designer] Image img = null!;

    /// <summary>Its rows are <see cref="IconPrefab"/>s.</summary>
    [Designer] GUIList? rewardsList;

    /// <summary>0 or less for all.</summary>
    [Designer] int maxRewardsListed = -1;

    /// <summary>In the place of the rewards when there are none.</summary>
    [Designer] SceneObject? noRewardMode;

    protected GamePromo? myGame { get; private set; }
    protected LoadedPromo? myPromo { get; private set; }

    public void Init(GamePromo? game, LoadedPromo? promo)
    {
        (myGame, myPromo) = (game, promo);
        text?.Value = game?.Name ?? "";
        if (game == null || promo == null)
            return;
        ShowPicture(promo);
        ShowRewards(game);
    }

    protected override void OnWake() => GetInChildren<Button>(withInactive: true)!.Clicked.Raised += () => BannerRouter.Click(myGame, myPromo);

    protected override void OnDisable() => rewardsList?.Clear();

    /// <summary>Another one may have been chosen by the time it is there.</summary>
    async void ShowPicture(LoadedPromo promo)
    {
        img.Sprite = null;
        var picture = await promo.GetTextureAsync();
        if (myPromo == promo && img.IsAlive())
            img.Sprite = picture;
    }

    void ShowRewards(GamePromo game)
    {
        if (rewardsList == null)
            return;
        var rewards = game is { CanBeRewarded: true, Installed: false } ? BannerRouter.Instance!.InstallRewards : [];
        rewardsList.Clear();
        rewardsList.SceneObject.IsOn = rewards.Length > 0;
        noRewardMode?.IsOn = rewards.Length == 0;
        foreach (var (row, item) in rewards.Take(maxRewardsListed > 0 ? maxRewardsListed : rewards.Length).Index())
            rewardsList.GetItem<IconPrefab>(row, true)!.Init(item, true, false);
    }
}
