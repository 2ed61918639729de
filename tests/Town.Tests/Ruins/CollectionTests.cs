using System.Text;

namespace Tervik.Town.Tests.Ruins;

public class CollectionTests : TownRun
{
    const string Piece = """
        {
          "id": "piece", "type": "Template", "template": "slot",
          "components": [{ "type": "ModeSwitcher" }, { "type": "CollectionItemPrefab", "image": "Icon", "twin": "Twin", "modes": ".", "buyButton": "Buy" }],
          "children": [{ "name": "Twin", "template": "icon" }, { "name": "Buy", "template": "blue-button", "rect": { "size": [96, 36] } }]
        }
        """;

    public CollectionTests() : base(("zz/piece.json", Encoding.UTF8.GetBytes(Piece))) => Enter();

    [Fact]
    public void A_piece_that_was_paid_for_is_the_players_even_if_the_barn_is_full()
    {
        var (barn, bread) = (PlayerItems.Current.Storages[0], ItemDatabase.Instance["bread"]!);
        PlayerItems.Current.AddItem(ItemDatabase.Instance["brick"]!.ID, barn.Size.Value, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        var piece = Assets.Get<Template>("piece").Copy(GUIManager.GetWindow<UIDialog>()!.Transform.Parent!);
        piece.Get<CollectionItemPrefab>()!.Init(bread, false);
        Play(0.2);
        Click(UIProbe.PixelOf(piece.Find("Buy")!));
        Play(0.5);
        var gems = Count("gem");
        Click("Buy");
        Assert.Equal((1, true), (Count("bread"), Count("gem") < gems));
    }

    [Fact]
    public void A_place_of_finds_that_is_not_on_the_map_leads_nowhere()
    {
        var window = GUIManager.GetWindow<UICollections>()!;
        window.Open(new Laboratory());
        Play(1);
        Click(UIProbe.PixelOf(window.SceneObject.Find("End/Where")!));
        Play(0.5);
        Assert.True(window.IsOpened);
    }

    [Fact]
    public void What_a_collection_lacks_costs_what_its_button_says_and_goes_into_it()
    {
        PlayerItems.Current.AddItem(new Item(Item.Gem, 500), null, ProcessMethod.NoCheck, DisplayType.Hidden);
        var (window, laboratory) = (GUIManager.GetWindow<UICollections>()!, new Laboratory());
        window.Open(laboratory);
        Play(2);
        var (gems, price) = (Count("gem"), double.Parse(UIProbe.Texts(window.SceneObject.Find("End/Buy")!)[0]));
        Click(UIProbe.PixelOf(window.SceneObject.Find("End/Buy")!));
        Play(1);
        Click("dialog-button");
        Play(0.5);
        Assert.Equal((gems - price, 0, 0, 1), (Count("gem"), Count("bread"), Count("cake"), laboratory.Made));
        Assert.False(window.IsOpened);
    }

    sealed class Laboratory : EntityBase, ILaboratory
    {
        public int Made { get; private set; }
        public int CollectedItemsCount => 0;
        public bool IsCollected(ItemData piece) => false;
        public bool IsCollected(EntityData decor) => false;
        public void AddCollectionsDecor(int decorId) => Made++;
        public IEnumerable<EntityData> SourcesOf(EntityCollectionDecor decor) => [EntityDatabase.Instance["monument-egg"]!];
    }
}
