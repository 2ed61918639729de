namespace Tervik.Town.Mine;

/// <summary>A tool that the player drags onto the shaft. Meanwhile it shows what it would hit.</summary>
public sealed class UIMineTool : DragItemPrefab
{
    UIMine owner = null!;
    EntityMineSettings.ToolLogic tool = null!;

    /// <summary>The tile for which the shaft is lit up.</summary>
    UIMineTile? previousTile;

    public void Init(UIMine window, EntityMineSettings.ToolLogic logic)
    {
        (owner, tool) = (window, logic);
        ShowCount();
    }

    /// <summary>Whether the player has one and can use it there.</summary>
    public bool IsReadyFor(EntityMine.Tile tile) => tool.CanBePlaced(tile) && PlayerItems.Current.ItemCount(tool.Settings.Item.ID) > 0;

    public override void OnBeginDrag(PointerEvent pointer)
    {
        UIMineTile.CurrentTile = previousTile = null;
        base.OnBeginDrag(pointer);
    }

    public override void OnDrag(PointerEvent pointer)
    {
        base.OnDrag(pointer);
        if (!owner.IsInteractable || UIMineTile.CurrentTile == previousTile)
            return;
        previousTile = UIMineTile.CurrentTile;
        if (previousTile?.Target is not { IsVisible: true } tile)
            owner.HideHighlight();
        else if (tool.CanBePlaced(tile))
            owner.SetHighlight(tool.GetTargets(tile), UIMineTile.HighlightType.Available);
        else
            owner.SetHighlight([tile], UIMineTile.HighlightType.Unavailble);
    }

    public override void OnEndDrag(PointerEvent? pointer)
    {
        base.OnEndDrag(pointer);
        if (!owner.IsInteractable)
            return;
        owner.HideHighlight();
        if (UIMineTile.CurrentTile?.Target is { } tile)
            UseTool(tile);
        UIMineTile.CurrentTile = previousTile = null;
    }

    /// <summary>A tool that the player lacks is offered for gems first. The shaft may have scrolled or closed when he has decided.</summary>
    public void UseTool(EntityMine.Tile tile)
    {
        if (!tile.IsVisible || !tool.CanBePlaced(tile) || !tool.IsUseable(tile))
            return;
        var item = new Item(tool.Settings.Item, 1);
        Payment.PurchaseShortage(item, () =>
        {
            if (!owner.IsOpened)
                owner.Open(tile.Owner);
            if (tool.Use(tile))
                PlayerItems.Current.RemoveItem(item, SceneObject, DisplayType.Normal);
        }, null, SceneObject, showBuyDialog: true);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        PlayerItems.OnGlobalItemsUpdate += OnItemsChanged;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        PlayerItems.OnGlobalItemsUpdate -= OnItemsChanged;
    }

    void OnItemsChanged(int id, double change, SceneObject? source)
    {
        if (tool?.Settings.Item.ID == id)
            ShowCount();
    }

    void ShowCount() => Init(tool.Settings.Item.Icon, tool.Settings.Item, PlayerItems.Current.ItemCount(tool.Settings.Item.ID).ToStringShortened(), false);
}
