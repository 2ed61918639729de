namespace Tervik.Town.Meadow;

/// <summary>Shows a new player what to tap first: ripe goods, the market, and a sale there.</summary>
public sealed class Welcome : Component
{
    [Designer] Transform field = null!;
    [Designer] RectTransform marketButton = null!;

    bool hasGained, hasSold;

    protected override void OnEnable()
    {
        Player.OnAfterLoaded += Begin;
        PlayerItems.OnGlobalItemsUpdate += OnItemsUpdate;
    }

    protected override void OnDisable()
    {
        Player.OnAfterLoaded -= Begin;
        PlayerItems.OnGlobalItemsUpdate -= OnItemsUpdate;
        FloatingGUI.Hide(this);
    }

    void Begin(Player player, bool isFirst)
    {
        if (player.IsNewProfile)
            Run(Lead());
    }

    void OnItemsUpdate(int id, double count, SceneObject? source)
    {
        hasGained |= count > 0;
        hasSold |= count < 0;
    }

    IEnumerator Lead()
    {
        yield return Wait.Seconds(1);
        FloatingGUI.HandBegin(this, field, default, Vector3.UnitY);
        yield return Wait.Until(() => hasGained);
        FloatingGUI.ArrowShow(this, marketButton, Vector3.UnitY, 0);
        yield return Wait.Until(GUIManager.IsWindowOpened<MarketWindow>);
        FloatingGUI.Hide(this);
        yield return Wait.Seconds(0.4f);
        var offer = GUIManager.GetWindow<MarketWindow>()!.GetInChildren<MarketRow>()?.GetInChildren<Button>()?.Transform;
        FloatingGUI.FrameShow(this, offer, Vector3.Zero, new(6), 0, false, true);
        yield return Wait.Until(() => hasSold || !GUIManager.IsWindowOpened<MarketWindow>());
        FloatingGUI.Hide(this);
    }
}
