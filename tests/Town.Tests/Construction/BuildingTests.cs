/*
 * Follows a building from the shop to its opened tent, through placing, paying, waiting, finishing
 * and giving up, and through saving in between. Most tests use the bakery, which Place buys.
 * Bakery and Site look it up anew at each use, because the entity found under that name is first
 * the building site and later the building itself. Tap relies on the same lookup, so it needs a
 * bakery in town. After ComeBack or Load the tests look their entities up again instead of keeping
 * older references.
 */
namespace Tervik.Town.Tests.Construction;

public class BuildingTests : TownRun
{
    static readonly Vector3 meadow = new(10, 0, 8), amongFields = new(4.5f, 0, -3.5f);

    public BuildingTests()
    {
        Enter();
        Player.Current.level = 3;
    }

    [Fact]
    public void The_player_drags_a_building_out_of_the_shop_waits_brings_what_is_missing_and_opens_its_tent()
    {
        var (coins, planks, exp) = (Count("coin"), Count("plank"), Count("exp"));
        Place();
        Assert.Equal(coins - 150, Count("coin"));
        Assert.Equal(150, Spent);
        // A bakery takes 20 seconds. These ten and the 1.2 that pass in Tap leave it unfinished,
        // and the eleven further down carry it past the end.
        Play(10);
        Tap();
        Assert.True(GUIManager.IsWindowOpened<UIProgressInterface>());
        Assert.False(Site.IsComplete);
        Play(11);
        Assert.True(Site.IsComplete);
        // The end of the timer neither takes planks nor gives experience. Both are settled by
        // Finish, which is why they are compared again after the tent has opened.
        Assert.Equal((planks, exp), (Count("plank"), Count("exp")));
        Tap();
        Assert.Contains("Almost done", TextsInSight());
        Click("Finish");
        // Impatient taps cost nothing while the tent opens.
        Tap();
        Tap();
        Play(2);
        Assert.IsNotType<EntityBuilder>(Bakery);
        Assert.Equal((planks - 2, exp + 20), (Count("plank"), Count("exp")));
        // Only the present of the neighbours is still packed.
        Assert.Single(Scenes.FindAll<TentViewController>());
    }

    [Fact]
    public void What_was_paid_stays_paid_when_the_game_is_closed_at_any_moment()
    {
        Place();
        var (coins, planks) = (Count("coin"), Count("plank"));
        ComeBack();
        Assert.Equal(coins, Count("coin"));
        Assert.False(Site.IsComplete);
        // Moves the clock over the whole building time at once, and the short play after it lets
        // the site notice.
        Clock.Advance(seconds: 20);
        Play(1.5);
        Tap();
        Click("Finish");
        // The game is closed right after Finish, before the tent has opened. The site comes back
        // complete, and the two planks taken in all show that the next tap doesn't charge for them
        // again.
        ComeBack();
        Assert.True(Site.IsComplete);
        Tap();
        Play(2);
        Assert.IsNotType<EntityBuilder>(Bakery);
        Assert.Equal(planks - 2, Count("plank"));
    }

    [Fact]
    public void A_building_finds_no_place_on_another_and_can_be_given_up_for_nothing()
    {
        var coins = Count("coin");
        Place(amongFields);
        Assert.False(Site.IsSet);
        Assert.Equal(coins, Count("coin"));
        Click("Cancel");
        Play(1);
        Assert.Equal(0, Spent);
        Assert.Null(PlayerEntities.Current.GetEntity("bakery"));
        Assert.Equal(coins, Count("coin"));
        // The next thing that is moved asks for its place again.
        var asks = true;
        Map.OnDragEnd += (IMapObject thing, ref bool showConfirm) => asks = showConfirm;
        Map.Instance.StartDrag(Thing("cottage"));
        Frames(3);
        Assert.True(asks);
    }

    [Fact]
    public void Without_enough_coins_nothing_is_built_and_nothing_taken()
    {
        // Leaves 149 coins, one less than the bakery costs.
        PlayerItems.Current.RemoveItem(Item.CoinID, Count("coin") - 149, null, DisplayType.Hidden);
        Place();
        Assert.Null(PlayerEntities.Current.GetEntity("bakery"));
        Assert.Equal(149, Count("coin"));
    }

    [Fact]
    public void The_last_one_that_may_be_built_is_not_for_free()
    {
        var coins = Count("coin");
        Buy("coop", meadow);
        Assert.Equal(coins - 200, Count("coin"));
    }

    [Fact]
    public void Out_of_its_tent_comes_the_building_that_was_packed_even_after_the_game_was_closed()
    {
        var cottage = PlayerEntities.Current.GetEntity("cottage")!;
        var jobs = cottage.GetData<ComponentJobQueueData>()!;
        // Three pies in the drop mark this very cottage, so finding them at the end shows that its
        // data went through the tent and the saved town.
        jobs.SetDrop([new(ItemDatabase.Instance["pie"], 3)]);
        TutorialActionPackEntity.PackEntity(cottage);
        ComeBack();
        var site = Assert.IsType<EntityBuilder>(PlayerEntities.Current.GetEntity("cottage"));
        site.OnSelect(isSelf: true);
        Play(2);
        var drop = Assert.Single(PlayerEntities.Current.GetEntity("cottage")!.GetData<ComponentJobQueueData>()!.GetDrop());
        Assert.Equal(("pie", 3), (drop.AsItem!.Name, drop.Count));
    }

    [Fact]
    public void A_paid_site_is_kept_for_the_version_that_knows_its_building()
    {
        Place();
        var paid = $"\"bld\":{Bakery.EntityData.ID}";
        Assert.Contains(paid, Saved);
        // An id that no building here has stands for one from another version.
        Load(Saved.Replace(paid, "\"bld\":30000", StringComparison.Ordinal));
        Assert.Null(PlayerEntities.Current.GetEntity("bakery"));
        // This replacement finds something only if the unknown site was kept and written out again
        // with its id, though the lookup above no longer shows it.
        Load(Saved.Replace("\"bld\":30000", paid, StringComparison.Ordinal));
        Assert.True(Site.IsSet);
    }

    [Fact]
    public void A_site_keeps_its_terms_when_an_earlier_one_is_opened_before_the_game_is_closed()
    {
        Player.Current.level = 12;
        var first = EntityBuilder.CreateStatic(Bought, meadow, doSnap: true)!;
        var second = EntityBuilder.CreateStatic(Bought, new(13, 0, 8), doSnap: true)!;
        Assert.Null(second.Pack!.FinalizePrice);
        // Opening the first site leaves the second as the only one, which Single relies on below.
        // Its terms must be the same after coming back as they were when it was made.
        first.BuiltEntity(leaveObject: false, addExp: true);
        ComeBack();
        var site = Assert.Single(PlayerEntities.Current.GetEntities<EntityBuilder>(Bought));
        Assert.Null(site.Pack!.FinalizePrice);
        Assert.Equal(60, Assert.Single(site.Pack.Rewards).Count);
    }

    static EntityData Bought => EntityDatabase.Instance["bakery"]!;

    static string Saved => JSONHelper.ToText(PlayerEntities.Current.Serialize());

    static void Load(string town)
    {
        PlayerEntities.Current.BeforeDeserialize(null);
        PlayerEntities.Current.Deserialize((JsonObject)JSONHelper.Parse(town)!);
    }

    static EntityBase Bakery => PlayerEntities.Current.GetEntity("bakery")!;

    /// <summary>
    /// Fails the test when the tent is already open, since the entity is then no longer an
    /// EntityBuilder.
    /// </summary>
    static EntityBuilder Site => Assert.IsType<EntityBuilder>(Bakery);

    /// <summary>What the book of deeds knows of.</summary>
    static int Spent => AchievementManager.Instance!.Achivements.Find(one => one.actionType == AchievementType.BuyEntity)!.progress;

    void Tap()
    {
        // A sheep before the door would be tapped first.
        foreach (var animal in Scenes.FindAll<Animal>())
            animal.SceneObject.DestroyNow();
        // The click goes to a pixel and not to the entity, so the camera has to show the bakery
        // and come to rest before PixelOf is asked.
        GameCamera.Instance.Show(Bakery.ViewObjectWorldPosition, 0, true);
        Play(1);
        Click(PixelOf(Bakery.ViewObjectWorldPosition));
        Play(0.2);
    }

    void Place() => Place(meadow);

    void Place(Vector3 place) => Buy("bakery", place);
}
