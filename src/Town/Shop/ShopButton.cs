namespace Tervik.Town.Shop;

/// <summary>Opens the build shop and counts what is new there. In a friend's town it leads home.</summary>
public sealed class ShopButton : Component
{
    /// <summary>Its looks: the own town, a friend's.</summary>
    [Designer] ModeSwitcher? modeSwitcher;

    /// <summary>Has the states "tap" and "hey".</summary>
    [Designer] Animator? animator;

    /// <summary>Its parent is the badge.</summary>
    [Designer] Text newInShopCountText = null!;

    static ShopButton() => Statics.OnReset(() => (Instance, HomeRequested) = (null, null));

    public static ShopButton? Instance { get; private set; }

    /// <summary>The player wants to leave the friend's town.</summary>
    public static event Action? HomeRequested;

    [Designer] public Button Button { get; private set; } = null!;

    public void ShowButtonTap()
    {
        if (Player.Active.IsCurrent())
            ShopWindow.Show();
        else
            HomeRequested?.Invoke();
    }

    public void SetMode(Player player)
    {
        if (modeSwitcher != null)
            modeSwitcher.Mode = player.IsCurrent() ? 0 : 1;
        RefreshNewCount();
    }

    public void RefreshNewCount()
    {
        var count = Player.IsCurrent(Player.Active) ? ShopWindow.instance?.GetCountOfNew() ?? 0 : 0;
        newInShopCountText.Transform.Parent!.SceneObject.IsOn = count > 0;
        newInShopCountText.Value = $"{count}";
    }

    public void PlayTapAnimation(WindowBase window)
    {
        if (window is ShopWindow)
            animator?.Play("tap", from: 0);
        RefreshNewCount();
    }

    public void Player_OnLevelUp(Player player)
    {
        animator?.Play("hey", from: 0);
        RefreshNewCount();
    }

    protected override void OnWake()
    {
        Instance = this;
        Button.Clicked.Raised += ShowButtonTap;
        Player.OnActiveChanged += SetMode;
        WindowBase.OnOpened += PlayTapAnimation;
        WindowBase.OnClosed += PlayTapAnimation;
        Player.OnLevelUp += Player_OnLevelUp;
        RefreshNewCount();
    }

    protected override void OnDestroy()
    {
        Player.OnActiveChanged -= SetMode;
        WindowBase.OnOpened -= PlayTapAnimation;
        WindowBase.OnClosed -= PlayTapAnimation;
        Player.OnLevelUp -= Player_OnLevelUp;
    }
}
