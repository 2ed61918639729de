namespace Tervik.Town.Mine;

/// <summary>
/// The shaft of a mine. The mine changes at once; what is seen of it follows step by step: a tool swings, blocks burst, ores fall, the floor gives way.
/// </summary>
public sealed partial class UIMine : EntityWindowBase
{
    const float ScrollSpeed = 2, FallTime = 0.3f, GatherPause = 0.1f, SoundFadeOut = 0.4f;

    readonly List<UIMineTile> activeTiles = [];
    readonly Stack<UIMineTile> tilePool = [];
    readonly List<UIMineItem> ores = [];

    /// <summary>Holds the tiles.</summary>
    [Designer] RectTransform layout = null!;

    /// <summary>Holds the ores, and the tools that strike.</summary>
    [Designer] RectTransform oresLayout = null!;

    /// <summary>Moves with all of them.</summary>
    [Designer] RectTransform scroller = null!;
    [Designer] Template tilePrefab = null!;
    [Designer] Text depthCounter = null!;
    [Designer] ParticleSystem dustParticles = null!;
    [Designer] GUIList tools = null!;

    /// <summary>How far the shaft shakes while it moves.</summary>
    [Designer] float shake = 1;

    Vector2 tileSize, firstTile, restPlace;

    /// <summary>By column and row.</summary>
    UIMineTile?[,] tiles = new UIMineTile?[0, 0];
    UIMineTile[] highlighted = [];
    AudioObject? descendSound;

    /// <summary>The number of the highest row that is shown. The mine may be further already.</summary>
    int local2global;

    /// <summary>Where ores go.</summary>
    [Designer] public ResourceIndicator Box { get; private set; } = null!;

    public EntityMine? Target { get; private set; }

    /// <summary>Whatever the player does waits until everything was shown.</summary>
    public bool IsInteractable => animationRoutine is not { IsRunning: true };

    int Columns => tiles.GetLength(0);
    int Rows => tiles.GetLength(1);

    public override bool Open(EntityBase entity)
    {
        if (IsOpened)
            return false;
        Target = entity as EntityMine;
        if (Target != null && base.Open(entity))
            return true;
        Target = null;
        return false;
    }

    public override void Initialize()
    {
        base.Initialize();
        (tileSize, restPlace) = (tilePrefab.Root.Rect!.Size, scroller.AnchoredPosition);
    }

    /// <summary>Lights up tiles in place of those that were lit up before.</summary>
    public void SetHighlight(IReadOnlyList<EntityMine.Tile> targets, UIMineTile.HighlightType type)
    {
        HideHighlight();
        highlighted = [.. targets.Select(Find).OfType<UIMineTile>()];
        foreach (var tile in highlighted)
            tile.ShowHighlight(type);
    }

    public void HideHighlight()
    {
        foreach (var tile in highlighted)
            tile.HideHightlight(instant: false);
        highlighted = [];
    }

    /// <summary>What lies at a place of the shaft.</summary>
    public EntityMine.OreItem? OreFind(int x, int y) => Target!.Ores.Find(ore => ore.X == x && ore.Y == y);

    /// <summary>Puts something in front of a cell.</summary>
    public SceneObject Place(Template template, int x, int y)
    {
        var made = template.Root.Copy(oresLayout);
        made.Rect!.AnchoredPosition = PlaceOf(x, y);
        made.IsOn = true;
        return made;
    }

    /// <summary>A hand drags a tool that the player has onto a block until he does. False when he has none for it.</summary>
    public bool ShowHowToDig(UIMineTile block)
    {
        if (tools.Cast<UIMineTool>().FirstOrDefault(tool => tool.IsReadyFor(block.Target)) is not { } ready)
            return false;
        FloatingGUI.HandBegin(this, ready.Transform, default, Vector3.Zero);
        FloatingGUI.HandAppend(this, block.Transform, default, Vector3.Zero);
        return true;
    }

    /// <summary>Offers the first tool, which every block takes, to somebody who has none.</summary>
    public void OfferTool(UIMineTile block) => ((UIMineTool)tools[0]!).UseTool(block.Target);

    protected override bool TryOpen() => Target != null;

    protected override void OnOpen()
    {
        var mine = Target!;
        mine.OnLineAdded += OnLineAdded;
        mine.OnToolUsed += OnToolUsed;
        mine.OnTilesModified += OnTilesModified;
        mine.OnTileVisibilityChanged += OnTileVisibilityChanged;
        mine.OnOreMined += OnOreMined;
        mine.OnOreGathered += OnOreGathered;
        mine.OnOreMoved += OnOreMoved;
        for (var i = 0; i < mine.Settings.Tools.Length; i++)
            tools.GetItem<UIMineTool>(i, true)!.Init(this, mine.Settings.Tools[i].Logic);
        ResetTiles();
        if (mine.IsUntouched && activeTiles.Find(tile => tile.Target is { IsVisible: true, IsBreakable: true }) is { } block)
            ShowHowToDig(block);
    }

    protected override void OnClose()
    {
        var mine = Target!;
        mine.OnLineAdded -= OnLineAdded;
        mine.OnToolUsed -= OnToolUsed;
        mine.OnTilesModified -= OnTilesModified;
        mine.OnTileVisibilityChanged -= OnTileVisibilityChanged;
        mine.OnOreMined -= OnOreMined;
        mine.OnOreGathered -= OnOreGathered;
        mine.OnOreMoved -= OnOreMoved;
        StopAnimations();
        StopDescending();
        FloatingGUI.Hide(this);
    }

    /// <summary>Shows the mine as it is now.</summary>
    void ResetTiles()
    {
        var settings = Target!.Settings;
        local2global = Target.Local2Global(0);
        scroller.AnchoredPosition = restPlace;
        firstTile = new((layout.Size.X - tileSize.X * (settings.GridWidth - 1)) / 2, -tileSize.Y / 2);
        foreach (var tile in activeTiles.ToList())
            TilePush(tile);
        foreach (var left in oresLayout.Children)
            left.SceneObject.Destroy();
        ores.Clear();
        tiles = new UIMineTile?[settings.GridWidth, settings.FloorLevel];
        for (var row = 0; row < Rows; row++)
            AddRow(Target.Tiles[row], row);
        foreach (var ore in Target.Ores)
            OreCreate(ore, ore.X, ore.Y);
        SortTiles();
        depthCounter.Value = $"{Target.Depth}";
    }

    void AddRow(EntityMine.Tile[] row, int at)
    {
        foreach (var tile in row)
        {
            var shown = tiles[tile.X, at] = TilePop();
            shown.Init(tile);
            shown.Rect.AnchoredPosition = PlaceOf(tile.X, at + local2global);
        }
    }

    UIMineTile TilePop()
    {
        if (!tilePool.TryPop(out var tile))
        {
            tile = tilePrefab.Root.Copy(layout).Get<UIMineTile>()!;
            tile.Owner = this;
        }
        tile.SceneObject.IsOn = true;
        activeTiles.Add(tile);
        return tile;
    }

    void TilePush(UIMineTile tile)
    {
        tile.SceneObject.IsOn = false;
        tile.Transform.ToFront();
        tilePool.Push(tile);
        activeTiles.Remove(tile);
    }

    /// <summary>Blocks of a later kind lie over the edges of others.</summary>
    void SortTiles()
    {
        activeTiles.Sort((one, other) => one.Depth.CompareTo(other.Depth));
        for (var i = 0; i < activeTiles.Count; i++)
            activeTiles[i].Transform.SiblingIndex = i;
    }

    void OreCreate(EntityMine.OreItem ore, int x, int y)
    {
        var shown = Place(ore.Ore.Prefab, x, y).Get<UIMineItem>()!;
        shown.Init(ore);
        ores.Add(shown);
        AudioController.Play("PickOre", 1);
    }

    Vector2 PlaceOf(int x, int y) => firstTile + tileSize * new Vector2(x, local2global - y);

    /// <summary>Null for what isn't in the picture.</summary>
    UIMineTile? Find(EntityMine.Tile tile) => tiles.Get(tile.X, tile.Y - local2global);

    IEnumerable<UIMineTile> FindAround(IEnumerable<EntityMine.Tile> around, (int X, int Y)[] directions) =>
        (from tile in around
         from direction in directions.Prepend((0, 0))
         select tiles.Get(tile.X + direction.Item1, tile.Y - local2global + direction.Item2)).OfType<UIMineTile>().Distinct();
}
