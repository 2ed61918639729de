namespace Tervik.Town.Shop;

/// <summary>Tells what a building makes, or which yard an animal needs, and leads there.</summary>
public sealed class ShopHint : Component
{
    /// <summary>Lets the tap pass that opened the hint.</summary>
    const float FirstMoment = 0.1f;

    const float ShowFade = 0.25f, HideFade = 0.1f, HideTime = 0.5f, SwitchTime = 0.4f;

    [Designer] GUIList descriptionItems = null!;
    [Designer] Text hintName = null!;
    [Designer] Text hintDescription = null!;

    /// <summary>Introduces the products.</summary>
    [Designer] SceneObject produceText = null!;

    [Designer] Button showRelated = null!;

    /// <summary>Has the states "Show" and "Hide".</summary>
    [Designer] Animator animator = null!;

    /// <summary>The text of a yard, with the room as {0}, and that of an animal without one.</summary>
    [Designer] StringLocale animalLink = new();
    [Designer] StringLocale yardLink = new();

    EntityData? currentShown;
    double openTime;

    /// <summary>Fills the hint; for what it shows already it hides instead.</summary>
    public void Init(EntityData? entity)
    {
        if (entity == null || entity == currentShown)
        {
            Hide();
            return;
        }
        StopRoutines();
        (currentShown, openTime) = (entity, Time.RealNow + FirstMoment);
        SceneObject.IsOn = true;
        animator.CrossFade("Show", ShowFade);
        descriptionItems.Clear();
        hintName.Value = entity.Name.CapitalLocalize();
        showRelated.Clicked.Clear();
        if (entity.SerializedBahaviour is EntityYard { UnitType: { } animal } yard)
            ShowLink(animalLink.Get($"{yard.MaxUnits}"), animal);
        else if (entity.GetData<ComponentShopData>() is { } shop && shop.CanBuy(Player.Current).Type == CanBuyResult.FailNeedParent)
            ShowLink(yardLink.Get(), shop.ShopPacks[0].Parent!);
        else
            ShowProducts(entity);
    }

    public void Hide()
    {
        currentShown = null;
        if (!SceneObject.IsActive)
            return;
        StopRoutines();
        Run(HideFor(HideTime, null));
    }

    /// <summary>Makes room for something else in the shop and leads there.</summary>
    public void HideAndShow(EntityData entity)
    {
        currentShown = null;
        if (!SceneObject.IsActive)
            return;
        StopRoutines();
        Run(HideFor(SwitchTime, entity));
    }

    protected override void OnFrame()
    {
        if (currentShown != null && Input.WentUp && Time.RealNow > openTime)
            Hide();
    }

    /// <summary>Closed with the shop, it must not come back with it.</summary>
    protected override void OnDisable()
    {
        currentShown = null;
        SceneObject.IsOn = false;
    }

    IEnumerator HideFor(float seconds, EntityData? next)
    {
        animator.CrossFade("Hide", HideFade);
        yield return Wait.Seconds(seconds);
        SceneObject.IsOn = false;
        if (next != null)
            ShopWindow.instance?.changeCategory(next);
    }

    void ShowLink(string text, EntityData related)
    {
        hintDescription.Value = text;
        Arrange(isLink: true, hasIcons: true);
        AddIcon(0, related);
        showRelated.Clicked.Raised += () => HideAndShow(related);
    }

    void ShowProducts(EntityData entity)
    {
        var recipes = entity.GetData<ComponentJobQueueData>()?.RecipeList ?? [];
        Arrange(isLink: false, hasIcons: recipes.Count > 0);
        hintDescription.Value = (entity.SerializedBahaviour as IExplained)?.Explain() is { Length: > 0 } use ? use : Language.Get($"{entity.Name}_info");
        hintDescription.SceneObject.IsOn = true;
        for (var i = 0; i < recipes.Count; i++)
            AddIcon(i, recipes[i].Item.Data);
    }

    void Arrange(bool isLink, bool hasIcons)
    {
        hintDescription.SceneObject.IsOn = showRelated.SceneObject.IsOn = isLink;
        descriptionItems.SceneObject.IsOn = hasIcons;
        produceText.IsOn = hasIcons && !isLink;
    }

    void AddIcon(int index, DatabaseEntry? entry) => descriptionItems.GetItem<ItemPrefab>(index, true)!.Init(entry, "", true, false);
}
