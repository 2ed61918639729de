namespace Tervik.Town.Construction;

// The tent, and the tap that opens it.
partial class EntityBuilder
{
    const string BubbleKey = "wip";
    const float OpeningSoundDelay = 0.8f;

    TentViewController? tentView;

    /// <summary>What the player gave to have it finished stays given when the game is closed before the tent is open.</summary>
    bool isFinishPaid;

    bool CostsToFinish => !isFinishPaid && Pack?.FinalizePrice is { Count: > 0 };

    /// <summary>Shows over a finished site that something is still missing.</summary>
    public void ShowBubbles()
    {
        if (Pack?.FinalizePrice is not { Count: > 0 })
            return;
        Bubbles.Hide(BubbleNode, BubbleKey, 0);
        if (IsComplete && CostsToFinish)
            BubbleNode?.GroupAdd(BubbleKey, 0, true).Icon(Icons.wip.GetSprite(), BubbleType.Drop)?.AddOnClick(() => OnSelect(Player.IsCurrent()));
    }

    /// <summary>The player taps it. Before it is complete the tap goes on to the window that shows the work.</summary>
    public bool OnSelect(bool isSelf)
    {
        if (!isSelf || !IsComplete)
            return false;
        if (isUnpacking)
            return true;
        if (CostsToFinish)
            AskToFinish(Pack!.FinalizePrice!);
        else
            DoOnSelect();
        return true;
    }

    /// <summary>Opens the tent, once.</summary>
    public void DoOnSelect()
    {
        if (isUnpacking || IsDestroyed)
            return;
        isUnpacking = isFinishPaid = true;
        Bubbles.Hide(BubbleNode, BubbleKey, 0);
        MapObject?.Draggable = false;
        Delay.CallIn(() => AudioController.Play("pop_2", 1), OpeningSoundDelay);
        OnGlobalUnpack?.Invoke(this);
        var hasTent = tentView.IsAlive();
        OnFinalClick?.Invoke();
        if (!hasTent)
            BuiltEntity(leaveObject: false, addExp: true);
    }

    /// <summary>The tent; or the building itself, as long as the player looks for its place.</summary>
    protected override SceneObject? ViewObjectInstantiate(EntityData definition)
    {
        if (!IsSet)
            return base.ViewObjectInstantiate(definition);
        var made = base.ViewObjectInstantiate(EntityDataActual);
        tentView = made?.GetInChildren<TentViewController>(withInactive: true);
        if (tentView == null)
            return made;
        tentView.Size = EntityData.GetData<ComponentMapObjectData>()!.WorldSize;
        place.OnSelectFirst -= OnSelect;
        place.OnSelectFirst += OnSelect;
        return made;
    }

    protected override void OnViewEnable()
    {
        if (!tentView.IsAlive())
            return;
        tentView.IsComplete = IsComplete;
        ShowBubbles();
    }

    /// <summary>A tent that went out of sight half open is opened anew.</summary>
    protected override void OnViewDisable() => (tentView, isUnpacking) = (null, false);

    void AskToFinish(List<Item> price)
    {
        UIDialog.Show(Language.Get("build_title"),
        [
            new UIDialog.ItemListBuy(price, Language.Get("build_text")),
            .. UIDialog.OfferVideo(PlayerItems.Current.NotEnought(price), "item_build"),
            new UIDialog.ButtonDefault(Language.Get("complete"), () => Payment.Pay(price, DoOnSelect, null, ViewGameObject)),
        ]);
    }
}
