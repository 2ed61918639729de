/*
 * Covers yards and their animals: feeding and eggs, walking inside the fence, buying, storage,
 * packing and reloading. Most tests enter the town, act on the hens in Coop.Units through their
 * jobs or through the map, let time pass with Play, and compare positions, counts or animator
 * flags. The coop starts with two hens and holds four, and many of the expected numbers follow
 * from that. Coop and Hen are looked up on each use, so they stay valid after ComeBack has
 * reloaded the town.
 */
using System.Reflection;

namespace Tervik.Town.Tests.Animals;

public class YardTests : TownRun
{
    [Fact]
    public void A_fed_hen_walks_about_and_then_waits_with_an_egg()
    {
        Enter();
        var (coop, heard) = (Coop, new List<string>());
        EntityYard.OnStart += _ => heard.Add("start");
        EntityYard.OnReady += _ => heard.Add("ready");
        EntityYard.OnIdle += _ => heard.Add("idle");
        var (hen, other) = (coop.Units[0], coop.Units[1]);
        Assert.True(Looks(hen, "IsHungry"));
        foreach (var animal in coop.Units)
            animal.jobs.AddJob(animal.jobs.RecipeList[0]);
        var place = hen.ViewObjectWorldPosition;
        // The predicate itself advances the game by a second, so this waits up to 12 seconds and
        // stops as soon as the hen has moved more than 0.3.
        Assert.Contains(Enumerable.Range(0, 12), _ =>
        {
            Play(1);
            return Vector3.Distance(place, hen.ViewObjectWorldPosition) > 0.3f;
        });
        Assert.All(coop.Units, animal => Assert.True(IsInside(coop, animal)));
        Assert.False(Looks(hen, "IsHungry"));
        Play(60);
        Assert.True(Looks(hen, "IsReady") && coop.IsReady());
        var eggs = Count("egg");
        Assert.True(hen.jobs.ClaimDrop(false, ProcessMethod.Reject));
        // One hen still holds its egg, so the yard is not idle until the second claim.
        Assert.False(coop.IsIdle());
        Assert.True(other.jobs.ClaimDrop(false, ProcessMethod.Reject));
        Assert.Equal(eggs + 2, Count("egg"));
        // Start is raised for each hen, but ready and idle once for the whole yard.
        Assert.Equal(["start", "start", "ready", "idle"], heard);
        Assert.True(Looks(hen, "IsHungry"));
    }

    [Fact]
    public void Busy_hens_go_on_walking_when_their_coop_stays_where_it_was()
    {
        Enter();
        foreach (var animal in Coop.Units)
            animal.jobs.AddJob(animal.jobs.RecipeList[0]);
        Coop.Map.mapObject!.StartDrag(null, null);
        Play(0.5);
        Map.Instance.DragCancel(true);
        // Taken after the drag is cancelled, so only walking that happens afterwards can satisfy
        // the distance check.
        var place = Coop.Units[0].ViewObjectWorldPosition;
        Play(15);
        Assert.True(Vector3.Distance(place, Coop.Units[0].ViewObjectWorldPosition) > 0.3f);
    }

    [Fact]
    public void Hens_that_walk_about_keep_clear_of_each_other_and_of_the_fence()
    {
        Enter();
        foreach (var animal in Coop.Units)
            animal.jobs.AddJob(animal.jobs.RecipeList[0]);
        // 550 steps of 0.1 make 55 seconds, checked at each step so that a brief overlap or a step
        // through the fence is caught.
        for (var i = 0; i < 550; i++)
        {
            Play(0.1);
            Assert.True(Vector3.Distance(Coop.Units[0].ViewObjectWorldPosition, Coop.Units[1].ViewObjectWorldPosition) > 0.25f);
            Assert.All(Coop.Units, hen => Assert.True(IsInside(Coop, hen)));
        }
    }

    [Fact]
    public void Nothing_on_the_map_remembers_a_hen_that_is_gone()
    {
        Enter();
        var before = Listeners();
        var hen = EntityBase.Create(Hen, Coop.ViewObjectWorldPosition)!;
        Play(1);
        // Shows that a living hen does add listeners; otherwise the equal counts at the end would
        // prove nothing.
        Assert.NotEqual(before, Listeners());
        hen.Destroy(isClearing: false, removeViewObject: true);
        Play(1);
        Assert.Equal(before, Listeners());

        // Field-like static events keep their delegate in a private static field, so reflection
        // over Map can count the handlers whose target is an animal's view controller. An event
        // without handlers holds null and adds 0.
        static int Listeners() => typeof(Map).GetFields(BindingFlags.Static | BindingFlags.NonPublic)
            .Sum(field => (field.GetValue(null) as Delegate)?.GetInvocationList().Count(listener => listener.Target is AnimalViewController) ?? 0);
    }

    [Fact]
    public void Animals_are_in_their_yard_again_and_still_at_work_after_a_restart()
    {
        Enter();
        Coop.Units[1].jobs.AddJob(Coop.Units[1].jobs.RecipeList[0]);
        ComeBack();
        // Only the second hen was given work, so this also shows that the order of the units
        // survives the reload.
        Assert.Equal([false, true], Coop.Units.Select(hen => hen.jobs.GotJob()));
        Assert.Equal(2, PlayerEntities.Current.GetEntities<EntityAnimal>(Hen).Count);
        Assert.All(Coop.Units, hen => Assert.True(IsInside(Coop, hen)));
    }

    [Fact]
    public void A_hen_that_no_yard_remembers_comes_back_with_its_egg()
    {
        Enter();
        PlayerEntities.Current.AddEntityInStorage(Hen, forced: true);
        Coop.Units[1].jobs.SetDrop([new(ItemDatabase.Instance["egg"], 1)]);
        // The hen leaves the yard's list but stays among the player's entities, egg included. The
        // hen in storage competes for the same place and has no egg, so exactly one unit with a
        // drop must come back.
        Coop.Units.RemoveAt(1);
        ComeBack();
        Assert.Single(Coop.Units, hen => hen.jobs.GotDrop());
    }

    [Fact]
    public void The_player_buys_a_hen_and_puts_it_into_the_coop()
    {
        Enter();
        Player.Current.level = 3;
        var coins = Count("coin");
        Buy("laying-hen", Thing("coop").Transform.Position);
        Play(1);
        Assert.Equal((coins - 60, 3), (Count("coin"), Coop.Units.Count));
        Assert.True(IsInside(Coop, Coop.Units[2]));
    }

    [Fact]
    public void A_bought_animal_moves_into_the_yard_and_one_too_many_is_kept_in_storage()
    {
        Enter();
        for (var i = 0; i < 3; i++)
            EntityBase.Create(Hen, new(2, 0, 2))!.OnBuild();
        Play(1);
        // Two hens live there already and three are added: 2 + 3 = 5 for four places, so the fifth
        // ends up in storage.
        Assert.Equal(4, Coop.Units.Count);
        Assert.Equal(4, PlayerEntities.Current.GetEntities(Hen).Count);
        Assert.Equal([Hen], PlayerEntities.Current.GetEntitiesInStorage());
    }

    [Theory]
    [InlineData(0, 3, 0)]
    [InlineData(2, 4, 1)]
    public void A_hen_that_is_kept_waits_for_room_in_a_coop_and_can_not_be_taken_out_twice(int bought, int units, int kept)
    {
        Enter();
        for (var i = 0; i < bought; i++)
            EntityBase.Create(Hen, new(2, 0, 2));
        PlayerEntities.Current.AddEntityInStorage(Hen, forced: true);
        ComeBack();
        Assert.Equal((units, kept), (Coop.Units.Count, PlayerEntities.Current.GetEntitiesInStorage().Count));
        // No icon may hang on the barn either, since that would offer a hen which has already
        // moved out or has no room.
        Assert.Empty(Bubbles.GetBubbles<BubbleIcon>(Thing("barn").Transform, false));
    }

    [Fact]
    public void Animals_come_out_of_the_tent_with_their_yard()
    {
        Enter();
        // A copy of the list, so the comparison below does not depend on what packing does to
        // Coop.Units.
        var hens = Coop.Units.ToList();
        hens[1].jobs.AddJob(hens[1].jobs.RecipeList[0]);
        TutorialActionPackEntity.PackEntity(Coop);
        Play(2);
        // While the yard is packed, the entity named "coop" is an EntityBuilder; selecting it
        // brings the yard back.
        Assert.IsType<EntityBuilder>(PlayerEntities.Current.GetEntity("coop")).OnSelect(isSelf: true);
        Play(3);
        Assert.Equal(hens, Coop.Units);
        Assert.True(hens[1].jobs.GotJob());
        Assert.All(hens, hen => Assert.True(IsInside(Coop, hen)));
    }

    [Fact]
    public void Animals_find_a_place_only_with_their_kind_and_while_there_is_room()
    {
        Enter();
        var hen = EntityBase.Create(Hen, new(2, 0, 2))!;
        hen.ViewObjectCreate();
        var thing = hen.GetViewComponent<MapObject>()!;
        Assert.True(Map.CheckFreeSpace(thing, Thing("coop").Transform.Position));
        Assert.False(Map.CheckFreeSpace(thing, Thing("pasture").Transform.Position));
        Assert.False(Map.CheckFreeSpace(thing, Thing("barn").Transform.Position));
        // Two more are on their way.
        for (var i = 0; i < 2; i++)
            EntityBase.Create(Hen, new(2, 0, 2));
        // Two residents, this hen and the two new ones make five, so hens that have not arrived
        // yet take up room as well.
        Assert.False(Map.CheckFreeSpace(thing, Thing("coop").Transform.Position));
    }

    [Fact]
    public void A_bubble_tells_what_an_animal_wants_and_goes_when_it_has_it()
    {
        // Subscribed before Enter, so the level is already 3 when loading ends.
        Player.OnAfterLoaded += (player, _) => player.level = 3;
        Enter();
        var shown = 0;
        AnimalBubble.OnYardNotification += _ => shown++;
        var bubble = Bubbles.GetBubbles<AnimalBubble>(Thing("coop").Transform, false)[0];
        // Waits at most 60 steps of 0.1, which is 6 seconds, and ends early once the bubble shows.
        for (var i = 0; i < 60 && !bubble.BubbleVisible; i++)
            Play(0.1);
        Assert.True(bubble.BubbleVisible);
        Assert.Same(ItemDatabase.Instance["wheat"]!.Icon, bubble.GetInChildren<Image>()!.Sprite);
        foreach (var hen in Coop.Units)
            hen.jobs.AddJob(hen.jobs.RecipeList[0]);
        Play(3.5);
        Assert.False(bubble.BubbleVisible);
        Play(30);
        // Still one after another 30 seconds: working hens must not raise the notification again.
        Assert.Equal(1, shown);
    }

    /// <summary>
    /// Chosen by name because the town has other yards, such as the pasture.
    /// </summary>
    static EntityYard Coop => PlayerEntities.Current.GetEntities<EntityYard>().Find(yard => yard.name == "coop")!;

    static EntityData Hen => EntityDatabase.Instance["laying-hen"]!;

    static bool Looks(EntityAnimal animal, string feeling) => animal.GetViewComponentInChildren<Animator>()!.GetBool(feeling);

    /// <summary>
    /// The height is set to 0.1 before the test, so the animal's own height plays no part and x and
    /// z decide.
    /// </summary>
    static bool IsInside(EntityYard yard, EntityAnimal animal) =>
        yard.Map.mapObject!.BoundingBox.Contains(animal.ViewObjectWorldPosition.SetY(0.1f));
}
