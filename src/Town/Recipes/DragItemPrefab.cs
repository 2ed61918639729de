namespace Tervik.Town.Recipes;

/// <summary>
/// An icon to drag out onto the map: a recipe, a tool, or the basket for the harvest. It follows the pointer and tells
/// where a drag begins and ends; what the drag does is up to those who listen.
/// </summary>
public partial class DragItemPrefab : ItemPrefab, IDragHandler
{
    const string PlayState = "Play", StopState = "Stop";
    const float PlayFade = 0.04f;

    /// <summary>Pixels within which a drag is a tap after all.</summary>
    const float LeastDrag = 64;

    /// <summary>Behind the icon, when that is at rest.</summary>
    [Designer] SceneObject? BG;

    /// <summary>What the dragged part lies in meanwhile; its own place when not given.</summary>
    [Designer] public Transform? DragParent { get; set; }

    /// <summary>Tells from which level on there is the recipe. It may be the count's own text.</summary>
    [Designer] Text? NeedLevelText;
    [Designer] SceneObject? NeedLevelStar;
    [Designer] Animator? DragAnim;

    Transform DefeaultParent = null!;

    /// <summary>What a tap does; without it that tells more about the item.</summary>
    public Action? Tapped { get; set; }

    /// <summary>Brings the count up to date.</summary>
    Action? ActionOnDrag;

    static DragItemPrefab() => Statics.OnReset(() => (OnDragStart, OnDragEnd, OnAfterDragEnd) = (null, null, null));

    /// <summary>The number of the item comes along, -1 for the basket.</summary>
    public static event Action<int>? OnDragStart;

    /// <summary>And whether it came to nothing.</summary>
    public static event Action<int, bool>? OnDragEnd;

    /// <inheritdoc cref="OnDragEnd"/>
    public static event Action<int, bool>? OnAfterDragEnd;

    [Designer] public bool Draggable { get; set; } = true;

    /// <summary>The category of the buildings that the icon is for.</summary>
    public EntityDatabase.CategorySettings? OwnerSettings { get; private set; }

    public ItemCraftData? Recipe { get; private set; }

    /// <summary>What is seen of the recipe: its product, or something that goes into it.</summary>
    public Item? RecipeItemShown { get; private set; }

    public bool IsDragging { get; private set; }

    static bool AreSeedsFree => VIP.BoosterIsUnlocked(VIP.BoosterType.Subscribtion);

    public static void CallDragStart(int itemID) => OnDragStart?.Invoke(itemID);

    public static void CallDragEnd(int itemID, bool isCanceled)
    {
        OnDragEnd?.Invoke(itemID, isCanceled);
        OnAfterDragEnd?.Invoke(itemID, isCanceled);
    }

    /// <param name="componentIndex">Which of the things that go into it is shown; below 0 for the product.</param>
    /// <param name="isActive">Whether it can be used before its time.</param>
    public void Init(ItemCraftData? recipe, EntityDatabase.CategorySettings? ownerCategory, bool showItemCount, int componentIndex, bool? isActive)
    {
        if (recipe == null)
        {
            Init(null, null, true, true);
            return;
        }
        var isLocked = Player.Current.level < recipe.Level;
        var active = !isLocked || isActive == true;
        var isCounted = active && showItemCount;
        Init(recipe.Item.Data, Color.White, isCounted ? "?" : null, active, true);
        (OwnerSettings, Recipe) = (ownerCategory, recipe);
        RecipeItemShown = componentIndex < 0 ? recipe.Item : recipe.Components.Get(componentIndex, recipe.Item);
        SetImage(RecipeItemShown!.Icon);
        if (isLocked)
            SetInactiveText($"LVL{recipe.Level}");
        NeedLevelStar?.IsOn = isLocked;
        if (isCounted)
        {
            UpdateTextOnDrag();
            ActionOnDrag!();
        }
    }

    /// <summary>The basket.</summary>
    public void Init(Sprite? basket, EntityDatabase.CategorySettings? ownerCategory, bool isActive)
    {
        Init(null, Color.White, null, isActive, true);
        OwnerSettings = ownerCategory;
        SetImage(basket);
    }

    public override void Init(DatabaseEntry? _entry, Color _color, string? _text, bool _isActive, bool _useFontColorSettings)
    {
        (ActionOnDrag, Tapped, Recipe, RecipeItemShown, OwnerSettings) = (null, null, null, null, null);
        if (NeedLevelText != null)
        {
            (NeedLevelText.Value, NeedLevelText.SceneObject.IsOn) = ("", NeedLevelText == Text);
            NeedLevelStar?.IsOn = false;
        }
        ResetPosition();
        base.Init(_entry, _color, _text, _isActive, true);
    }

    public void UpdateTextOnDrag() => ActionOnDrag = Recipe != null ? ShowRecipeCount : ShowCount;

    /// <summary>Says why it can't be used.</summary>
    public void SetInactiveText(string text)
    {
        if (NeedLevelText != null)
            (NeedLevelText.Value, NeedLevelText.SceneObject.IsOn) = (text, true);
    }

    public void ShowBG(bool isVisible) => BG?.IsOn = isVisible;

    public virtual void OnBeginDrag(PointerEvent pointer)
    {
        if (!Active || !Draggable)
            return;
        HideHint();
        PlayReverse(false);
        IsDragging = true;
        ClickTarget!.SetParent(DragParent);
        ClickTarget.ToFront();
        CallDragStart(EntryID);
        if (DragAnim is { IsReady: true })
            DragAnim.CrossFade(PlayState, PlayFade);
    }

    public virtual void OnDrag(PointerEvent pointer)
    {
        if (!IsDragging)
            return;
        var plane = (RectTransform)DragParent!;
        ClickTarget!.Position = plane.ToWorld(new(Canvas.FromScreen(plane, pointer.Position), 0));
        ActionOnDrag?.Invoke();
    }

    /// <param name="pointer">Null when something else than the player ended the drag.</param>
    public virtual void OnEndDrag(PointerEvent? pointer)
    {
        if (!IsDragging)
            return;
        ResetPosition();
        PlayReverse(true);
        // What the last touch took was not counted yet.
        ActionOnDrag?.Invoke();
        CallDragEnd(EntryID, pointer == null || Vector2.Distance(pointer.Position, pointer.PressPosition) < LeastDrag);
    }

    /// <summary>Puts the dragged part back in its place.</summary>
    public void ResetPosition()
    {
        IsDragging = false;
        ClickTarget!.SetParent(DefeaultParent);
        ClickTarget.SiblingIndex = 1;
        (ClickTarget.LocalPosition, ClickTarget.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        ShowBG(true);
        Rest(DragAnim);
        Rest(ItemAnim);
    }

    public override void OnPointerDown(PointerEvent pointer)
    {
        if (!HasTapCustom)
            ShowHint();
        base.OnPointerDown(pointer);
    }

    public override void OnPointerClick(PointerEvent pointer)
    {
        if (HasTapCustom)
            base.OnPointerClick(pointer);
        else if (Active)
            Tapped?.Invoke();
    }

    public override void ShowHint()
    {
        if (Recipe == null)
            base.ShowHint();
        else if (Recipe.Item.Count <= 0)
            return;
        else if (RecipeItemShown!.id != Recipe.Item.id)
            GUIManager.GetWindow<UIItemHint>()?.Init(RecipeItemShown, Transform);
        else
            GUIManager.GetWindow<UIItemHint>()?.Init(Recipe, Transform, AreSeedsFree && Recipe.Item.Data is { } product && product.GotTag("Seed"));
    }

    protected override void OnWake()
    {
        base.OnWake();
        DefeaultParent = ClickTarget!.Parent!;
        DragParent ??= DefeaultParent;
        ProgressPanel ??= Progress?.SceneObject;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        ResumeTimer();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        ClickTarget?.LocalRotation = Quaternion.Identity;
        PauseTimer();
    }

    protected override void SetAnimSpeed(float _speed)
    {
        base.SetAnimSpeed(_speed);
        DragAnim?.Speed = _speed;
    }

    void ShowRecipeCount()
    {
        var owned = PlayerItems.Current.ItemCount(RecipeItemShown!.id);
        if (EntityProducer.IsSeed(RecipeItemShown.Data))
        {
            if (AreSeedsFree)
                ShowCount(owned, WarningColor);
            else if (EntityProducer.IsAllSpent(RecipeItemShown))
                ShowCount(1, WarningColor);
            else
                ShowCount(owned, Color.White);
            return;
        }
        var isLacking = RecipeItemShown.id != EntryID && owned < RecipeItemShown.Count;
        ShowCount(owned, isLacking ? BadColor : Color.White);
    }

    void ShowCount() => ShowCount(PlayerItems.Current.ItemCount(EntryID), Color.White);

    void ShowCount(double count, Color color)
    {
        if (Text == null)
            return;
        Text.Value = count.ToStringShortened();
        ExtendedChangeColor(color, Text);
    }

    static void Rest(Animator? animator)
    {
        if (animator is { IsReady: true })
            animator.Play(StopState, 0);
    }
}
