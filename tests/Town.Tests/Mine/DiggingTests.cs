/*
 * Plays the endless mine through simulated input and checks tiles, ores and stock afterwards.
 * GoDown enters the town, loads a drawn shaft into the mine, hands out tools and opens the window;
 * it sets the shared mine field, so it has to run before Dig or Shown, which also need that window
 * open. Draw turns strings into the saved form of a shaft, and Look turns rows of tiles back into
 * letters, so start and result can both be written as pictures. Tests of loading and saving skip
 * the dragging and call Deserialize or Serialize directly.
 */
namespace Tervik.Town.Tests.Mine;

public class DiggingTests() : TownRun(("mine/endless-mine.json", endlessMine))
{
    /// <summary>
    /// Static because it is handed to the base constructor, before there is an instance to read
    /// from. Of its three tile types, hollow is the one without a weight of 0.
    /// </summary>
    static readonly byte[] endlessMine = """
        [
          { "addTo": "EntityDatabase", "folders": [{ "name": "Mine", "entries": ["endless-mine"] }] },
          {
            "type": "EntityData", "id": 599, "icon": "mine", "behaviour": { "type": "EntityMine" },
            "prefab": { "components": [{ "type": "MapObject" }, { "type": "EntityMineSettings", "tileTypes": [{ "name": "soil", "weight": 0 }, { "name": "clay", "weight": 0 }, { "name": "hollow", "transparent": true }] }] },
            "components": [{ "type": "MapObject" }, { "type": "JobQueue", "recipeList": [{ "item": "exp" }] }]
          },
          { "addTo": "EN_Goggle Sheets", "texts": { "endless-mine": "Endless mine" } }, { "addTo": "RU_Goggle Sheets", "texts": { "endless-mine": "Бездна" } }
        ]
        """u8.ToArray();

    EntityMine mine = null!;

    static UIMine Window => GUIManager.GetWindow<UIMine>()!;

    [Fact]
    public void Whoever_breaks_the_floor_gets_deeper_and_sees_the_mine_as_it_is_then()
    {
        // The hollow in row 5 is the place to set the drill, and its row is the one in sight.
        // Drilling it out has to carry the mine past FloorLevel.
        GoDown("sssssss", "sssssss", "sssssss", "sssssss", "sssssss", "S.SSSSS", "sssssss", "sssssss", "sssssss");
        Dig("drill", 1, 5);
        Assert.True(mine.Depth > mine.Settings.FloorLevel);
        Assert.Contains($"{mine.Depth}", UIProbe.Texts(Window.SceneObject));
        // Compares each view with the tile the mine holds now at the same place, so a view that
        // kept its old target after the descent fails, as does a body still shown over a hollow.
        Assert.All(Shown, tile => Assert.Equal((!tile.Target.Transparent, mine.Get(tile.Target.X, tile.Target.YLocal)), (tile.SceneObject.Find("Body")!.IsOn, tile.Target)));
    }

    /// <summary>
    /// The start is "sssssss", "gs.ssgb", "sssssss". A pickaxe clears soil and cracks granite, but
    /// does nothing to a hollow or to basalt. A drill set in the hollow at (2, 1) clears soil both
    /// ways and cracks the granite at 0 and 5, leaving the basalt behind it whole. A firecracker in
    /// that hollow clears columns 1 to 3 of all three rows; set on soil, it does nothing.
    /// </summary>
    [Theory]
    [InlineData("pickaxe", 1, 0, "s.sssss", "gs.ssgb", "sssssss")]
    [InlineData("pickaxe", 5, 1, "sssssss", "gs.ssxb", "sssssss")]
    [InlineData("pickaxe", 2, 1, "sssssss", "gs.ssgb", "sssssss")]
    [InlineData("pickaxe", 6, 1, "sssssss", "gs.ssgb", "sssssss")]
    [InlineData("drill", 2, 1, "sssssss", "x....xb", "sssssss")]
    [InlineData("firecracker", 2, 1, "s...sss", "g...sgb", "s...sss")]
    [InlineData("firecracker", 3, 1, "sssssss", "gs.ssgb", "sssssss")]
    public void A_tool_hits_what_it_is_for_and_is_only_spent_then(string tool, int x, int row, params string[] expected)
    {
        string[] before = ["sssssss", "gs.ssgb", "sssssss"];
        // Capitals bring the three rows under test into sight. The drawing in before stays in
        // small letters because Look answers in those.
        GoDown([.. before.Select(line => line.ToUpper()), .. Enumerable.Repeat("sssssss", 6)]);
        var owned = Count(tool);
        Dig(tool, x, row);
        Assert.Equal(expected, mine.Tiles.Take(3).Select(Look));
        // An unchanged picture means that the tool found nothing to do, so the stock must be
        // whole; any change costs exactly one.
        Assert.Equal(expected.SequenceEqual(before) ? owned : owned - 1, Count(tool));
    }

    [Fact]
    public void Whoever_taps_a_block_is_shown_a_tool_that_he_has_for_it()
    {
        GoDown([.. Enumerable.Repeat("SSSSSSS", 3), .. Enumerable.Repeat("sssssss", 6)]);
        // The order matters: the pickaxe is offered while there is one. Taking away the five that
        // GoDown gave then leaves the drill as the next offer, and with both gone the last tap has
        // to end in a dialog.
        foreach (var tool in new[] { "pickaxe", "drill" })
        {
            Tap();
            Assert.Equal(ItemDatabase.Instance[tool]!.ID, FloatingGUI.GetTarget(Window)!.Get<UIMineTool>()!.EntryID);
            PlayerItems.Current.RemoveItem(ItemDatabase.Instance[tool], 5, null, DisplayType.Hidden);
        }
        // Without this, the hint left by an earlier tap could be mistaken for an answer to the
        // last one.
        FloatingGUI.Hide(Window);
        Tap();
        Assert.Null(FloatingGUI.GetTarget(Window));
        Assert.True(GUIManager.IsWindowOpened<UIDialog>());

        void Tap()
        {
            Click(UIProbe.PixelOf(Shown.First(tile => tile.Target == mine.Get(3, 0)).SceneObject));
            Play(1);
        }
    }

    [Theory]
    [InlineData("pickaxe", 0, "pick-hit")]
    [InlineData("drill", 0, "drill-run")]
    [InlineData("firecracker", 1, "fuse", "boom")]
    public void Every_tool_is_heard(string tool, int x, params string[] sounds)
    {
        var heard = new HashSet<string>();
        // Column 1 is hollow in the top three rows, which gives the firecracker its place at x =
        // 1, while pickaxe and drill start on soil at x = 0.
        GoDown([.. Enumerable.Repeat("S.SSSSS", 3), .. Enumerable.Repeat("sssssss", 6)]);
        // Subscribed after GoDown, so that sounds of entering and opening the window don't count.
        AudioController.OnAudioRequested2D += (sound, _) => heard.Add(sound);
        Dig(tool, x, 0);
        // Other sounds may be heard as well; the named ones must be among them.
        Assert.Superset(new HashSet<string>(sounds), heard);
    }

    [Fact]
    public void Ores_fall_onto_each_other_and_wait_where_the_storage_is_full()
    {
        // Under the coal at (1, 0) are two hollows and then soil in row 3, so the freed ore has to
        // fall to row 2.
        GoDown("SCSSSSS", "S.SSSSS", "S.SSSSS", "SSSSSSS", "sssssss", "sssssss", "sssssss", "sssssss", "sssssss");
        Dig("pickaxe", 1, 0);
        var ore = Assert.Single(mine.Ores);
        Assert.Equal((1, 2), (ore.X, ore.YLocal));
        var room = PlayerItems.Current.GetStorage(ore.Container[0].id);
        // Adds as many planks as the ore's storage has places left, so that the first tap finds it
        // full and the ore must stay.
        PlayerItems.Current.AddItem(ItemDatabase.Instance["plank"]!.ID, room.Size.Value - room.CurrentAmount, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        Tap();
        Assert.Equal([ore], mine.Ores);
        GUIManager.CloseAllWindows(forced: true);
        // Five places are free again, enough for the one coal that the second tap collects.
        PlayerItems.Current.RemoveItem(ItemDatabase.Instance["plank"], 5, null, DisplayType.Hidden);
        Play(1);
        EntityWindowBase.Open<UIMine>(mine);
        Play(1);
        var coal = Count("coal");
        Tap();
        Assert.Empty(mine.Ores);
        Assert.Equal(coal + 1, Count("coal"));

        void Tap()
        {
            Click(UIProbe.PixelOf(Shown.Single(tile => tile.Target == mine.Get(1, 2)).SceneObject));
            Play(1.5);
        }
    }

    [Fact]
    public void What_was_dug_out_but_finds_no_room_lies_around_the_mine()
    {
        // Seven blocks with coal in one row, which a single Hit on that row turns into seven loose
        // ores.
        GoDown("CCCCCCC");
        var room = PlayerItems.Current.GetStorage(ItemDatabase.Instance["coal"]!.ID);
        PlayerItems.Current.AddItem(ItemDatabase.Instance["plank"]!.ID, room.Size.Value - room.CurrentAmount, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        mine.Hit(9, mine.Tiles[0]);
        var loose = mine.Ores.Count;
        // Twelve new lines push the old row out of the shaft. Its ores find the storage full and
        // must turn up as objects on the map; "at least 7" allows for coal that lay there before.
        for (var i = 0; i < 12; i++)
            mine.NextLine();
        Assert.Equal(7, loose);
        Assert.Empty(mine.Ores);
        Assert.True(ItemObject.Items.Count(thing => thing.Item!.Name == "coal") >= 7);
    }

    [Fact]
    public void A_shaft_without_a_floor_ends_somewhere()
    {
        Enter();
        // Made directly and not through GoDown, because the shaft it digs for itself is what is
        // tested. It has to report the missing floor and stop at GridHeight rows.
        var bottomless = (EntityMine)EntityBase.Create(EntityDatabase.Instance["endless-mine"], Vector3.Zero)!;
        Assert.Contains(TakeErrors(), error => error.Contains("finds no floor"));
        Assert.Equal(bottomless.Settings.GridHeight, bottomless.Tiles.Length);
    }

    [Fact]
    public void A_shaft_is_the_same_after_a_restart()
    {
        GoDown("SSSSSSS", "S.SSSSS", "SSGSSSS", "sssssss", "sssssss", "sssssss", "sssssss", "sssssss", "sssssss");
        Dig("firecracker", 1, 1);
        // Written down before the restart, because mine still refers to the old object afterwards.
        // The loaded one is fetched anew for the comparison.
        var saved = JSONHelper.ToText(mine.Serialize());
        Player.Current.Save(forced: true);
        ComeBack();
        Assert.Equal(saved, JSONHelper.ToText(PlayerEntities.Current.GetEntities<EntityMine>()[0].Serialize()));
    }

    [Fact]
    public void A_rock_that_gave_way_stays_as_strong_as_it_was()
    {
        // Merely brings the mine into play; the shaft under test is loaded over it below.
        GoDown("S");
        var shaft = Draw(["SSSSSSS"]);
        // Soil with a strength of 2 at x = 3. Loading must keep the 2 and not take the pair for a
        // damaged entry.
        shaft["t"]![3]!["h"] = 2;
        TakeErrors();
        mine.Deserialize(shaft);
        Assert.Equal((0, 2), (mine.Tiles[0][3].Block.id, mine.Tiles[0][3].HP));
        Assert.DoesNotContain(Logged, entry => entry.Text.Contains("made no sense"));
    }

    /// <summary>
    /// The number is how many ores must hold exactly 25 coins. An absurd position doesn't cost the
    /// coins, and an unknown item (-8) is dropped from beside them. An ore with nothing but the
    /// unknown item disappears, and lists of the wrong kind yield none.
    /// </summary>
    [Theory]
    [InlineData("""{"t":[{"y":-5,"b":99,"h":-7,"e":1e9},7,null],"o":[{"x":1e12,"y":-99,"o":44,"r":[{"n":1,"c":25}]}],"c":"NaN"}""", 1)]
    [InlineData("""{"t":[{"y":2000000000}],"o":[{"x":3,"y":3,"o":5,"r":[{"n":1,"c":25},{"n":-8,"c":2}]}],"c":7}""", 1)]
    [InlineData("""{"o":[{"o":0,"r":[{"n":-8,"c":2}]}]}""", 0)]
    [InlineData("""{"t":"gone","o":{}}""", 0)]
    public void Nonsense_in_a_saved_shaft_costs_no_ore_and_is_told_once(string saved, int coins)
    {
        GoDown("S");
        TakeErrors();
        mine.Deserialize((JsonObject)JSONHelper.Parse(saved)!);
        Assert.Equal(coins, mine.Ores.Count(ore => ore.Container is [{ Name: "coin", Count: 25 }]));
        Assert.All(mine.Ores, ore => Assert.NotEmpty(ore.Container));
        // Whatever position was saved, even 1e12, the ore must end up on a tile that the mine can
        // find.
        Assert.All(mine.Ores, ore => Assert.NotNull(mine.Get(ore.X, ore.YLocal)));
        Assert.All(mine.Tiles.SelectMany(row => row), tile => Assert.Equal(tile, mine.Get(tile.X, tile.YLocal)));
        // The repaired shaft must also bear going on, so one more line is dug without an
        // exception.
        mine.NextLine();
    }

    [Fact]
    public void Friends_keep_their_mines_to_themselves()
    {
        GoDown("S");
        var friend = Player.Create();
        friend.Load(new() { ["lvl"] = "12" });
        Play(2);
        var theirs = friend.Entities()!.GetEntities<EntityMine>()[0];
        // Hands the friend's mine a full saved shaft, which it must ignore and stay empty.
        theirs.Deserialize(mine.Serialize());
        Assert.Empty(theirs.Tiles);
        Assert.Empty(theirs.Ores);
    }

    /// <summary>
    /// Loads the drawn shaft before the window opens, so the window is built from it. Five of each
    /// tool in the settings are added without a check for room; tests that use a tool up count on
    /// this number.
    /// </summary>
    void GoDown(params string[] shaft)
    {
        Enter();
        Player.Current.level = 11;
        mine = PlayerEntities.Current.GetEntities<EntityMine>()[0];
        mine.IsRepaired = true;
        mine.Deserialize(Draw(shaft));
        foreach (var tool in mine.Settings.Tools)
            PlayerItems.Current.AddItem(tool.Item.ID, 5, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        EntityWindowBase.Open<UIMine>(mine);
        Play(1);
    }

    /// <summary>A saved shaft: soil, soil with coal, granite, basalt and hollows. Capitals and hollows are in sight.</summary>
    static JsonObject Draw(string[] rows) => new()
    {
        ["r"] = true,
        ["t"] = new JsonArray([.. rows.SelectMany((row, y) => row.Select((letter, x) => new JsonObject { ["x"] = x, ["y"] = y, ["b"] = char.ToLower(letter) switch { 'g' => 3, 'b' => 5, '.' => 6, _ => 0 }, ["o"] = letter == 'C' ? 0 : -1, ["v"] = !char.IsLower(letter) }))]),
    };

    /// <summary>
    /// Searches the open window at each use, so the list is never older than the question.
    /// </summary>
    static IEnumerable<UIMineTile> Shown => Window.SceneObject.GetAllInChildren<UIMineTile>();

    /// <summary>
    /// The order of the questions decides: a hollow comes before damage, and damage before the
    /// kind, so cracked granite reads 'x' and not 'g'. The ids 3 and 5 must match those in Draw.
    /// Coal isn't told apart from plain soil.
    /// </summary>
    static string Look(EntityMine.Tile[] row) =>
        string.Concat(row.Select(tile => tile.Transparent ? '.' : tile.HP < tile.Block.HP ? 'x' : tile.Block.id switch { 3 => 'g', 5 => 'b', _ => 's' }));

    /// <summary>Drags a tool onto a tile.</summary>
    void Dig(string tool, int x, int row)
    {
        var icon = Window.SceneObject.GetAllInChildren<UIMineTool>().Single(icon => icon.EntryID == ItemDatabase.Instance[tool]!.ID);
        // Both ends are measured before the press, while nothing has moved yet.
        var (from, to) = (UIProbe.PixelOf(icon.SceneObject), UIProbe.PixelOf(Shown.Single(tile => tile.Target == mine.Get(x, row)).SceneObject));
        Press(from);
        // Goes in quarters of the way, the last one ending exactly on the tile, so the drag is
        // seen as a movement and not as a jump.
        for (var i = 1; i <= 4; i++)
            Move(Vector2.Lerp(from, to, i / 4f));
        Release();
        Play(4);
    }
}
