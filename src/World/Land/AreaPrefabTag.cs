namespace Tervik.SDK.World.Areas;

/// <summary>A tag that tells what an area costs, or the level it takes. A tap on it counts as one on the area, wherever the ground behind it belongs.</summary>
public sealed class AreaPrefabTag : AreaPrefab, IClickable
{
    [Designer] Text? price;

    /// <summary>Takes the place of the offer until the player has reached it.</summary>
    [Designer] UILocale? level;

    [Designer] SceneObject? offer;

    /// <summary>Where it stands on the area, in parts of its width and depth.</summary>
    [Designer] public Vector2 Position { get; set; } = new(0.5f);

    /// <summary>How far it may stand from there.</summary>
    [Designer] public Vector2 Random { get; set; }

    public void Set(Area owner)
    {
        Owner = owner;
        Apply();
    }

    public void Apply()
    {
        if (Owner == null)
            return;
        price?.Value = Owner.BasicPrice.ToStringShortened();
        var needed = AreaManager.Controller.GetAreaLevel(Owner);
        var isTooHigh = Player.Current?.level < needed;
        level?.UpdateData($"{needed}");
        level?.SceneObject.IsOn = isTooHigh;
        offer?.IsOn = !isTooHigh;
    }

    public void OnTap()
    {
        if (Owner != null)
            AreaManager.SelectArea(Owner);
    }

    public override void Init()
    {
        Apply();
        var place = Vector2.Clamp(Position + Random.RandomXY(-1, 1), Vector2.Zero, Vector2.One);
        var border = Owner!.ZoneBorder;
        Transform.Position = (border.Min + border.Size * new Vector3(place.X, 0, place.Y)).SetY(0);
    }

    protected override void OnEnable()
    {
        Area.OnGlobalUnlocked += OnUnlocked;
        Area.OnTimerBegin += OnSold;
        Player.OnLevelUp += OnLevelUp;
    }

    protected override void OnStart() => Apply();

    protected override void OnDisable()
    {
        Area.OnGlobalUnlocked -= OnUnlocked;
        Area.OnTimerBegin -= OnSold;
        Player.OnLevelUp -= OnLevelUp;
    }

    /// <summary>Every area that is bought changes the prices of the others, and not only when it has been cleared.</summary>
    void OnSold(Area area) => Apply();

    void OnUnlocked(Area area, bool unlocked) => Apply();

    void OnLevelUp(Player player) => Apply();
}
