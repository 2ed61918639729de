/*
 * Plays a started town through clicks, drags of time and direct calls, and checks how pieces, the
 * laboratory and the dinosaur monument depend on each other. The constructor adds one small
 * template and enters the town, and xUnit does that anew for each test. Pieces come in through
 * Give or AddItem, the laboratory counts them, its window sells the missing ones or puts the
 * collection together, and that in turn lets the shop sell a monument. Laboratory, Dinosaur and
 * Window are looked up at each use, so they also hold after ComeBack.
 */
using System.Text;

namespace Tervik.Town.Tests.Ruins;

public class CollectionTests : TownRun
{
    /// <summary>
    /// The names under "twin" and "buyButton" must match the two children, since the test presses
    /// the child called Buy.
    /// </summary>
    const string Piece = """
        {
          "id": "piece", "type": "Template", "template": "slot",
          "components": [{ "type": "ModeSwitcher" }, { "type": "CollectionItemPrefab", "image": "Icon", "twin": "Twin", "modes": ".", "buyButton": "Buy" }],
          "children": [{ "name": "Twin", "template": "icon" }, { "name": "Buy", "template": "blue-button", "rect": { "size": [96, 36] } }]
        }
        """;

    /// <summary>
    /// One of each makes the dinosaur collection complete; their sum also shows whether the pieces
    /// were used up.
    /// </summary>
    static readonly string[] bones = ["dino-skull", "dino-ribs", "dino-tail", "dino-claw", "dino-egg"];

    /// <summary>
    /// The template is handed to the base constructor and so is there before Enter runs.
    /// </summary>
    public CollectionTests() : base(("zz/piece.json", Encoding.UTF8.GetBytes(Piece))) => Enter();

    static EntityLaboratory Laboratory => EntityLaboratory.Current!;
    static EntityData Dinosaur => EntityDatabase.Instance["dino-monument"]!;
    static UICollections Window => GUIManager.GetWindow<UICollections>()!;

    /// <summary>
    /// The piece is paid for with gems in a dialog, while the first storage has no room left for
    /// the bread.
    /// </summary>
    [Fact]
    public void A_piece_that_was_paid_for_is_the_players_even_if_the_barn_is_full()
    {
        var (barn, bread) = (PlayerItems.Current.Storages[0], ItemDatabase.Instance["bread"]!);
        // The number of bricks is the whole size of the storage, so it is full whatever it held
        // before.
        Give("brick", barn.Size.Value);
        var piece = Assets.Get<Template>("piece").Copy(GUIManager.GetWindow<UIDialog>()!.Transform.Parent!);
        piece.Get<CollectionItemPrefab>()!.Init(bread, false);
        Play(0.2);
        Click(UIProbe.PixelOf(piece.Find("Buy")!));
        Play(0.5);
        // Counted after the piece's own button was pressed and before the dialog is confirmed, so
        // the drop in gems belongs to the second click alone.
        var gems = Count("gem");
        Click("Buy");
        Assert.Equal((1, true), (Count("bread"), Count("gem") < gems));
    }

    [Fact]
    public void A_place_of_finds_that_is_not_on_the_map_leads_nowhere()
    {
        // Without ruins on the map the search button has no target, and the window is expected to
        // stay open.
        foreach (var ruins in PlayerEntities.Current.GetEntities<EntityRuins>())
            ruins.Destroy(isClearing: false, removeViewObject: true);
        Window.Open(Laboratory);
        Play(1);
        Click("Where to find it");
        Play(0.5);
        Assert.True(Window.IsOpened);
    }

    [Theory]
    [InlineData("dino-egg")]
    [InlineData("shark-fin")]
    [InlineData("pegas-shoe")]
    public void Whoever_looks_for_a_piece_is_led_to_ruins_that_can_be_searched(string piece)
    {
        Window.Open(Laboratory);
        // The window is switched to the first collection that contains the piece, because it opens
        // without knowing which one the test is about.
        Window.Refresh(EntityDatabase.Instance.First(data => data.SerializedBahaviour is EntityCollectionDecor decor && decor.Elements.Contains(ItemDatabase.Instance[piece])));
        Play(1);
        Click("Where to find it");
        Play(0.5);
        Assert.Same(PlayerEntities.Current.GetEntity("forgotten-temple")!.ViewObjectTransform, FloatingGUI.GetTarget(Window));
    }

    /// <summary>
    /// Complements the theory before it: the window leads to the temple even for a dino-egg, while
    /// the list of producers leaves the egg without a place until the way is known.
    /// </summary>
    [Fact]
    public void Only_ruins_to_which_the_way_is_known_count_as_a_place_of_finds()
    {
        Assert.Equal(["forgotten-temple"], PlacesOf("pegas-shoe"));
        Assert.Empty(PlacesOf("dino-egg"));

        static IEnumerable<string> PlacesOf(string piece) =>
            ItemDatabase.Instance[piece].GetProducers(ExItems.ProducerType.Everything).Select(place => place.Object.Name);
    }

    [Fact]
    public void What_a_collection_lacks_costs_what_its_button_says_and_goes_into_it()
    {
        Give("gem", 500);
        // With one of the five bones already there, the price on the button is for the other four.
        Give("dino-egg", 1);
        Window.Open(Laboratory);
        Play(2);
        // The price is read from the button itself, so the test follows the data; the button's
        // first text has to be a plain number.
        var (gems, price) = (Count("gem"), double.Parse(UIProbe.Texts(Window.SceneObject.Find("End/Buy")!)[0]));
        Click(UIProbe.PixelOf(Window.SceneObject.Find("End/Buy")!));
        Play(1);
        Click("dialog-button");
        Play(0.5);
        // Zero bones means that the egg the player had and the bought pieces have both gone into
        // the collection.
        Assert.Equal((gems - price, 0), (Count("gem"), bones.Sum(Count)));
        Assert.True(Laboratory.IsCollected(Dinosaur));
        Assert.False(Window.IsOpened);
    }

    /// <summary>Also when the game is closed between the two.</summary>
    [Fact]
    public void Who_puts_a_collection_together_may_build_one_monument()
    {
        // Level and coins are given before the first question, so that only the missing collection
        // can be the reason for the refusal.
        Player.Current.level = 12;
        Give("coin", 5000);
        Assert.False(CanBuy);
        foreach (var bone in bones)
            Give(bone, 1);
        Window.Open(Laboratory);
        Play(1);
        Click("Put together");
        ComeBack();
        Assert.True(CanBuy);
        Buy("dino-monument", new(10.5f, 0, 8));
        Assert.NotNull(PlayerEntities.Current.GetEntity(Dinosaur));
        Assert.True(VIP.BoosterIsUnlocked(VIP.BoosterType.ReduceAnimalTime));
        // One collection is good for one monument: the purchase uses up the permission.
        Assert.False(CanBuy);
    }

    [Fact]
    public void A_find_counts_also_when_the_game_is_closed_before_it_has_arrived()
    {
        // The delay is begun and not ended here, so the egg is still on its way when the game
        // closes.
        PlayerItems.EffectDelayBegin();
        PlayerItems.Current.AddItem(new Item(ItemDatabase.Instance["dino-egg"], 1), null, ProcessMethod.NoCheck, DisplayType.Normal);
        ComeBack();
        Assert.True(Laboratory.IsCollected(ItemDatabase.Instance["dino-egg"]!));
    }

    [Fact]
    public void A_piece_that_arrives_while_its_collection_is_open_lights_up_there()
    {
        Window.Open(Laboratory);
        Play(1);
        PlayerItems.Current.AddItem(new Item(ItemDatabase.Instance["dino-egg"], 1), null, ProcessMethod.NoCheck, DisplayType.Normal);
        Play(3);
        Assert.Contains("1", UIProbe.Texts(Window.SceneObject));
    }

    [Fact]
    public void A_monument_says_how_much_it_helps()
    {
        var monument = TapMonumentFromAfar();
        // The camera starts 4 units away and needs this time to arrive; the text is looked for
        // only after that.
        Play(1.5);
        Assert.InRange(Vector3.Distance(monument.ViewObjectWorldPosition, GameCamera.PointCamera()), 0, 1);
        Assert.Contains(TextsInSight(), text => text.EndsWith("Each one adds 1%, up to 15%.", StringComparison.Ordinal));
    }

    [Fact]
    public void A_monument_says_nothing_to_whoever_has_opened_the_shop_on_the_way_to_it()
    {
        // The shop is opened while the camera still travels. After the same 1.5 seconds that bring
        // up the monument's text elsewhere, the shop must be the only window.
        TapMonumentFromAfar();
        Click("Shop");
        Play(1.5);
        Assert.IsType<ShopWindow>(Assert.Single(WindowBase.Opened));
    }

    [Fact]
    public void A_monument_stays_when_there_is_no_room_for_its_price()
    {
        var monument = (EntityCollectionDecor)EntityBase.Create(Dinosaur, new(10, 0, 8))!;
        // The price object is changed in place and Sell has to see the change. One brick more than
        // the storage's whole size can't fit even into an empty barn, whereas a single brick can.
        var price = monument.SellPrice;
        (price.Data, price.Count) = (ItemDatabase.Instance["brick"], PlayerItems.Current.Storages[0].Size.Value + 1);
        monument.Sell();
        Assert.False(monument.IsDestroyed);
        price.Count = 1;
        monument.Sell();
        Assert.True(monument.IsDestroyed);
    }

    static bool CanBuy => Dinosaur.GetData<ComponentShopData>()!.CanBuy(Player.Current).Type == CanBuyResult.Success;

    /// <summary>
    /// Hidden gifts have no flight to a counter, so a test can go on without playing time.
    /// </summary>
    static void Give(string item, double count) => PlayerItems.Current.AddItem(new Item(ItemDatabase.Instance[item], count), null, ProcessMethod.NoCheck, DisplayType.Hidden);

    /// <summary>
    /// Leaves the camera on its way to the monument; the caller decides what happens before it
    /// arrives.
    /// </summary>
    EntityBase TapMonumentFromAfar()
    {
        var monument = EntityBase.Create(Dinosaur, new(10, 0, 8))!;
        GameCamera.Instance.ShowInstant(monument.ViewObjectWorldPosition + new Vector3(4, 0, 0), false);
        Play(0.1);
        // The pixel is worked out after the camera was moved, as it depends on the view, and 0.6
        // above the ground so that the click meets the monument's body.
        Click(PixelOf(monument.ViewObjectWorldPosition + new Vector3(0, 0.6f, 0)));
        return monument;
    }
}
