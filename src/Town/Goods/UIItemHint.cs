namespace Tervik.Town.Goods;

/// <summary>Tells about an item, or whatever else has a title and a text. Tapping the same thing again closes it.</summary>
public sealed class UIItemHint : UIHint
{
    [Designer] Text titleText = null!;
    [Designer] Text descriptionText = null!;
    [Designer] Image sourceImage = null!;

    /// <summary>What a recipe takes, or the text for one that takes nothing.</summary>
    [Designer] GUIList componentsItems = null!;
    [Designer] Text freeText = null!;

    [Designer] SceneObject timePanel = null!;
    [Designer] Text timeText = null!;
    [Designer] Text timeDescription = null!;

    /// <summary>Leads to where the item is made.</summary>
    [Designer] Button ShowButton = null!;

    /// <summary>Of a free text. One of <see cref="maxTextLenght"/> letters or more gets more room.</summary>
    [Designer] float defaultWidth = 245;
    [Designer] float maxTextLenght = 250;

    WindowBase? _owner;
    object? previousTarget;
    Transform? previousTapTarget;

    /// <summary>When a bonus brings the next of the shown item; -1 when none does.</summary>
    long nextTimer = -1;

    static UIItemHint() => Statics.OnReset(() => ProducerShower = null);

    /// <summary>Shows the player where an item is made. Without anybody who can, the hint has no button for it.</summary>
    public static Action<ItemData>? ProducerShower { get; set; }

    /// <summary>The window over which the hint opened, and with which it closes.</summary>
    public WindowBase? owner
    {
        get => _owner;
        set
        {
            if (_owner.IsAlive())
                _owner.OnThisClosed -= Close;
            _owner = value;
            if (_owner != null)
                _owner.OnThisClosed += Close;
        }
    }

    public void Init(Item? item, Transform? tapTarget) => Init(item?.Data, tapTarget);

    public void Init(ItemData? item, Transform? tapTarget)
    {
        if (item == null || !TryOpenHint(item, tapTarget))
            return;
        item.GetDecription(ItemDescription.Type.info, out var description, out var icon);
        Fill(item.Name.CapitalLocalize(), description, icon);
        ShowButton.SceneObject.IsOn = ProducerShower != null && !item.Settings.IsUnique && !GameCamera.currentRestrictions.HasFlag(GameCamera.Restrictions.UI);
        ShowButton.Clicked.Clear();
        ShowButton.Clicked.Raised += () => ShowItem(item);
        if (BonusItem.GetTimerInfo(item.ID, out nextTimer, out var cooldown) && nextTimer > Clocks.time)
            ShowTime(Language.Get("bonus_cooldown", Language.SecToTime(cooldown)), nextTimer - Clocks.time);
        OnInit(tapTarget);
    }

    public void Init(EntityData? building, Transform? tapTarget)
    {
        if (building == null || !TryOpenHint(building, tapTarget))
            return;
        Fill(building.Name.CapitalLocalize(), Language.Get($"{building.Name}_info"), null);
        OnInit(tapTarget);
    }

    /// <param name="free">Whether it takes nothing this time.</param>
    public void Init(ItemCraftData? recipe, Transform? tapTarget, bool free)
    {
        if (recipe == null || !TryOpenHint(recipe, tapTarget))
            return;
        Fill(recipe.Item.Name.CapitalLocalize(), null, null);
        if (recipe.Time > 0)
            ShowTime(null, recipe.Time);
        freeText.SceneObject.IsOn = free;
        for (var i = 0; !free && i < recipe.Components.Count; i++)
            componentsItems.GetItem<ItemPrefab>(i, true)!.Init(recipe.Components[i], true, true, true);
        OnInit(tapTarget);
    }

    /// <summary>Shows a free text. Title, text and picture are left out when not given.</summary>
    public void Init(string? title, string? description, Sprite? icon, Transform? tapTarget)
    {
        if (!TryOpenHint(description, tapTarget))
            return;
        Fill(title, description, icon);
        var length = description?.Length ?? 0;
        descriptionText.GetOrAdd<LayoutElement>().PreferredWidth =
            length < maxTextLenght ? defaultWidth : defaultWidth * MathF.Sqrt(length * 1.5f / maxTextLenght);
        OnInit(tapTarget);
    }

    /// <summary>Whether the hint is open now and waits to be filled.</summary>
    public bool TryOpenHint(object? target, Transform? tapTarget)
    {
        if (!IsOpened && !CheckCanOpen())
            return false;
        if (target != null && target == previousTarget || tapTarget != null && tapTarget == previousTapTarget)
        {
            Close();
            return false;
        }
        (previousTarget, previousTapTarget) = (target, tapTarget);
        Open();
        return true;
    }

    public void ShowItem(ItemData item)
    {
        GUIManager.CloseAllWindows(false);
        Close();
        Delay.Call(() => ProducerShower?.Invoke(item));
    }

    public void HideShowButton() => ShowButton.SceneObject.IsOn = false;

    public override void OnInit(Transform? tapTarget)
    {
        owner = Opened.Find(window => !window.Settings.IsSecondary());
        base.OnInit(tapTarget);
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        Fill(null, null, null);
    }

    protected override void OnEnable() => Clocks.OnTick += RefreshTime;

    protected override void OnDisable()
    {
        Clocks.OnTick -= RefreshTime;
        base.OnDisable();
    }

    protected override void OnClose()
    {
        (owner, nextTimer) = (null, -1);
        (previousTarget, previousTapTarget) = (null, null);
        base.OnClose();
    }

    void ShowTime(string? description, long seconds)
    {
        timePanel.IsOn = true;
        (timeText.Value, timeDescription.Value) = (Language.SecToTime(seconds), description ?? "");
        timeDescription.SceneObject.IsOn = description != null;
    }

    void RefreshTime()
    {
        if (nextTimer < 0)
            return;
        var remaining = nextTimer - Clocks.time;
        timePanel.IsOn = remaining >= 1;
        if (remaining >= 1)
            timeText.Value = Language.SecToTime(remaining);
        else
            nextTimer = -1;
    }

    void Fill(string? title, string? description, Sprite? icon)
    {
        (titleText.Value, descriptionText.Value, sourceImage.Sprite) = (title ?? "", description ?? "", icon);
        titleText.SceneObject.IsOn = !string.IsNullOrEmpty(title);
        descriptionText.SceneObject.IsOn = !string.IsNullOrEmpty(description);
        sourceImage.SceneObject.IsOn = icon != null;
        timePanel.IsOn = freeText.SceneObject.IsOn = false;
        nextTimer = -1;
        componentsItems.Clear();
        HideShowButton();
    }
}
