/*
 * Checks the things on the map that a tap collects: mushrooms, rabbits, hedgehogs and items lying
 * about. The constructor enters the town with an extra lesson template and sets level 4; the tests
 * then play on until something has come up and pick it. Two results are compared again and again:
 * the stock, and the clicks that ClickerSavedata counts for a group and takes back as things grow
 * again. Full storage, a restart, a new level and a friend's town are the special cases.
 */
using System.Text;

namespace Tervik.Town.Tests.Finds;

public class ClickerTests : TownRun
{
    /// <summary>
    /// The lesson pauses before it asks for clickers, so a copy can be destroyed before that second
    /// stage has its turn. Its clicker type 1 is the number by which Group is found.
    /// </summary>
    const string Lesson = """
        { "id": "picking-lesson", "type": "Template", "components": [{ "type": "Tutorial", "stages": [{ "type": "Pause" }, { "type": "UseClicker", "clickerTypes": [1] }] }] }
        """;

    public ClickerTests() : base(("zz/lesson.json", Encoding.UTF8.GetBytes(Lesson)))
    {
        Enter();
        Player.Current.level = 4;
    }

    [Fact]
    public void Mushrooms_come_up_are_picked_with_a_tap_and_grow_back()
    {
        Play(40);
        Assert.Equal(6, Mushrooms.Count);
        for (var picked = 1; picked <= 3; picked++)
        {
            // Mushrooms asks the manager anew each time, so index 0 is one that is still there
            // after the previous pick.
            Pick(Mushrooms[0]);
            Assert.Equal(picked, Count("mushroom"));
        }
        Assert.Equal(3, ClickerSavedata.Current.GetClicks(Group));
        // One grows back after four minutes, at the next look after the full minute.
        Play(310);
        // Four minutes and at most one more until the next look make 300 seconds, which is within
        // the 310. A second one would need 480, so the clicks only fall from 3 to 2.
        Assert.Equal((2, 6), (ClickerSavedata.Current.GetClicks(Group), Mushrooms.Count));
    }

    [Fact]
    public void A_place_with_room_left_brings_up_the_next_mushroom_as_soon_as_one_is_picked()
    {
        Play(40);
        var places = ClickerManager.Instance!.GetSpawner(Group.Index);
        // Single also demands that exactly one place is full. After the pick the sum must be 6
        // again, so a new mushroom has come up within the short wait in Pick.
        var full = places.Single(place => place.Count == place.MaxCount);
        Pick(Mushrooms.Find(mushroom => mushroom.Area == full)!);
        Assert.Equal((1, 6), (Count("mushroom"), places.Sum(place => place.Count)));
    }

    [Fact]
    public void Whoever_has_no_room_leaves_the_mushroom_for_later()
    {
        Play(10);
        PlayerItems.Current.AddItem(ItemDatabase.Instance["plank"]!.ID, 95, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        var mushroom = Mushrooms[0];
        Pick(mushroom);
        // A refused pick must leave everything as it was: the mushroom stays and can be tapped
        // again, and no click is counted, since that would put the mushroom down as taken.
        Assert.Equal((0, true, true), (Count("mushroom"), mushroom.IsActive, mushroom.IsClickable));
        Assert.Equal((0, 0), (Count("mushroom"), ClickerSavedata.Current.GetClicks(Group)));
    }

    [Fact]
    public void A_rabbit_gives_what_it_has_found_to_whoever_catches_it()
    {
        Play(3);
        var rabbit = Assert.Single(PlayerEntities.Current.GetEntities<EntityClicker>());
        // What the rabbit carries may be corn or nails, so the sum of both is compared.
        var (goods, place) = (Count("corn") + Count("nail"), rabbit.ViewObjectWorldPosition);
        Play(8);
        Assert.NotEqual(place, rabbit.ViewObjectWorldPosition);
        Catch(rabbit.ViewGameObject!);
        Play(0.5);
        Assert.True(rabbit.IsDestroyed);
        Assert.True(Count("corn") + Count("nail") > goods);
        // It takes a while until the next one comes.
        Play(10);
        Assert.Empty(PlayerEntities.Current.GetEntities<EntityClicker>());
    }

    [Fact]
    public void A_rabbit_runs_on_when_there_is_no_room_for_what_it_carries()
    {
        Play(3);
        var rabbit = Assert.Single(PlayerEntities.Current.GetEntities<EntityClicker>());
        // Both items are piled up so that neither corn nor nails find room, whichever the rabbit
        // carries.
        foreach (var (item, count) in new[] { ("corn", 95), ("plank", 95) })
            PlayerItems.Current.AddItem(ItemDatabase.Instance[item]!.ID, count, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        // Selects the rabbit directly, which spares the search for a moment when it is in sight.
        rabbit.GetData<ComponentMapObjectData>()!.OnObjectSelect();
        Assert.False(rabbit.IsDestroyed);
        Assert.Equal(0, ClickerSavedata.Current.GetClicks(ClickerManager.Instance!.FindGroup(rabbit.EntityData)!));
    }

    [Fact]
    public void A_hedgehog_wanders_about_and_drops_its_apple_when_it_is_tapped()
    {
        Player.Current.level = 5;
        Play(40);
        var hedgehog = Assert.Single(ClickerObject.Existing.OfType<ClickerObjectAnimal>());
        var (apples, place) = (Count("apple"), hedgehog.Transform.Position);
        Play(10);
        Assert.NotEqual(place, hedgehog.Transform.Position);
        // Without room for the apple it walks on.
        var apple = ItemDatabase.Instance["apple"]!.ID;
        // Adds as much as the whole storage holds, so it is full whatever was in it before.
        var room = PlayerItems.Current.GetStorage(apple).Size.Value;
        PlayerItems.Current.AddItem(apple, room, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        hedgehog.OnTap();
        Play(3);
        Assert.Equal((apples + room, true), (Count("apple"), hedgehog.IsClickable));
        PlayerItems.Current.RemoveItem(apple, room, null, DisplayType.Hidden);
        // The second tap comes while the first is still being carried out; it must not bring
        // another apple, hence only one more in the end.
        hedgehog.OnTap();
        hedgehog.OnTap();
        Play(3);
        Assert.Equal(apples + 1, Count("apple"));
        Assert.Empty(ClickerObject.Existing.OfType<ClickerObjectAnimal>());
    }

    [Fact]
    public void The_apple_belongs_to_the_player_also_when_the_game_is_closed_before_the_hedgehog_has_dropped_it()
    {
        Player.Current.level = 5;
        Play(40);
        var apples = Count("apple");
        Assert.True(ClickerObject.Existing.OfType<ClickerObjectAnimal>().Single().Collect());
        // Half a second is shorter than the 3 seconds the other test grants for the drop, so the
        // game closes in between.
        Play(0.5);
        ComeBack();
        Assert.Equal(apples + 1, Count("apple"));
    }

    [Fact]
    public void What_never_grows_back_stays_away_until_the_next_level()
    {
        // A restore speed of 0 stands for never. More than two minutes of play then leave the
        // click in place, and the new level alone clears it.
        Group.RestoreSpeed.Formula = "0";
        Group.RestoreSpeed.Refresh(1);
        ClickerSavedata.Current.AddClick(Group);
        Play(130);
        Assert.Equal(1, ClickerSavedata.Current.GetClicks(Group));
        Player.Current.level = 5;
        Assert.Equal(0, ClickerSavedata.Current.GetClicks(Group));
    }

    [Fact]
    public void Nothing_comes_up_in_the_town_of_a_friend()
    {
        Play(20);
        // Another one comes in a few seconds, but by then the player has left.
        Pick(Mushrooms[0]);
        var own = PlayerEntities.Current.GetEntities<EntityClicker>().Count;
        Player.Current.SetEnabled(false);
        Player.Create().Load([]);
        Play(40);
        Assert.Empty(Mushrooms);
        Assert.Equal(own, PlayerEntities.Current.GetEntities<EntityClicker>().Count);
    }

    [Fact]
    public void What_lies_on_the_map_lies_there_after_a_restart_until_it_is_picked_up()
    {
        ItemObject.Create(new(ItemDatabase.Instance["nail"], 2), new(4, 0, 4.5f));
        // Isn't saved, so only the nails may be there after the restart, which Single below
        // confirms.
        ItemObject.Create(new(ItemDatabase.Instance["plank"], 1), new(3, 0, 2))!.IsSaved = false;
        Play(1);
        ComeBack();
        var nails = Count("nail");
        var thing = Assert.Single(ItemObject.Items);
        Assert.Equal(new Vector3(4, 0, 4.5f), thing.Transform.Position);
        Assert.InRange((thing.Sprite.Size ?? thing.Sprite.Sprite!.Size).X, 0.3f, 1);
        // Aims a little above the point where the thing lies, at its picture.
        Click(PixelOf(thing.Transform.Position + new Vector3(0, 0.3f, 0)));
        Play(2);
        Assert.Equal(nails + 2, Count("nail"));
        Assert.Empty(ItemObject.Items);
    }

    [Fact]
    public void Whoever_has_no_room_for_what_lies_on_the_map_is_offered_a_larger_barn()
    {
        var thing = ItemObject.Create(new(ItemDatabase.Instance["nail"], 2), new(2, 0, 2))!;
        PlayerItems.Current.AddItem(ItemDatabase.Instance["plank"]!.ID, 95, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        Play(1);
        Click(PixelOf(thing.Transform.Position + new Vector3(0, 0.3f, 0)));
        Play(1);
        Assert.True(GUIManager.IsWindowOpened<UIDialog>());
        // The refused thing must remain on the map, or the player would lose it along with the
        // offer.
        Assert.Equal([thing], ItemObject.Items);
    }

    /// <summary>
    /// Starts from 5 clicks. At one in four minutes, 61 minutes are enough for 15, so none is left.
    /// Neither 3 nor 0 minutes are enough for one, but one is granted anyway, which leaves 4.
    /// </summary>
    [Theory]
    [InlineData(61, 0)]
    [InlineData(3, 4)]
    [InlineData(0, 4)]
    public void They_grow_back_while_the_game_is_closed_and_at_least_one_does(int minutes, int left)
    {
        for (var i = 0; i < 5; i++)
            ClickerSavedata.Current.AddClick(Group);
        ComeBack(after: 60 * minutes);
        Assert.Equal(left, ClickerSavedata.Current.GetClicks(Group));
    }

    [Fact]
    public void Mushrooms_that_are_picked_count_for_whoever_asked_for_them()
    {
        QuestManager.Current.QuestBegin(QuestDatabase.Instance["mushroom-soup"]);
        Play(40);
        for (var picked = 0; picked < 2; picked++)
            Pick(Mushrooms[0]);
        Assert.Equal("Take: Mushrooms 2/5", Asked());
        ComeBack();
        Assert.Equal("Take: Mushrooms 2/5", Asked());

        // Single makes this fail if the active stage has more or fewer than one goal.
        static string Asked() => QuestManager.Current.GetActive(QuestDatabase.Instance["mushroom-soup"])!.Active!.GetObjectives()
            .Select(goal => $"{goal.Text} {goal.Progress}/{goal.MaxProgress}").Single();
    }

    [Fact]
    public void Whoever_was_sent_away_before_his_turn_counts_no_mushrooms_any_more()
    {
        // Destroyed at once, while the lesson is still in its pause. The pick below has to reach
        // the stock but must not report any progress for it.
        Assets.Get<Template>("picking-lesson").Copy().DestroyNow();
        var counted = 0;
        QuestLogic.OnGlobalProgressUpdate += _ => counted++;
        Play(10);
        Pick(Mushrooms[0]);
        Assert.Equal((1, 0), (Count("mushroom"), counted));
    }

    static PrefabGroup Group => ClickerManager.Instance!.FindGroup<PrefabGroup>(1)!;

    static List<ClickerObject> Mushrooms => ClickerManager.Instance!.GetGroupEntities(Group);

    void Pick(ClickerObject thing)
    {
        Catch(thing.SceneObject);
        // Gives the picked thing time to reach the stock, and a new one time to come up.
        Play(1.2);
    }

    /// <summary>Taps it as soon as it comes out from behind trees, houses and people.</summary>
    void Catch(SceneObject thing)
    {
        // Tries for about 30 seconds of play. The camera is set again each time because the thing
        // may have moved, and two frames pass before the pixel is worked out from the new view.
        for (var i = 0; i < 100; i++)
        {
            GameCamera.Instance.ShowInstant(thing.Transform.Position, false);
            Frames(2);
            var pixel = PixelOf(thing.Transform.Position + new Vector3(0, 0.2f, 0));
            // Clicks only if the map finds this very thing under the pixel, as the click would
            // otherwise hit what stands in front.
            if (Map.Instance.GetScreenPointObject(Camera.Main!.ScreenRay(pixel), 0) == thing)
            {
                Click(pixel);
                return;
            }
            Play(0.3);
        }
        Assert.Fail($"{thing.Name} never came into sight.");
    }
}
