/*
 * Checks how monuments shorten work, both the building of a site and the jobs of a producer, and
 * how the interface colours what is saved or missing. The tests about time build their monuments
 * through OnBuild first and start the timer or job afterwards, then read the length that was
 * stored with it.
 */
namespace Tervik.Town.Tests.Construction;

public class BonusTests : TownRun
{
    /// <summary>How long a site of 20 seconds takes, by how many monuments to the hammer stand in town.</summary>
    [Theory]
    [InlineData(0, 20)]
    [InlineData(6, 19)]
    [InlineData(40, 17)]
    public void Every_monument_lets_the_builders_hurry_up_to_a_limit(int monuments, int seconds)
    {
        Enter();
        Player.Current.level = 3;
        for (var i = 0; i < monuments; i++)
            EntityBase.Create(EntityDatabase.Instance["monument-hammer"], Vector3.Zero)!.OnBuild();
        var site = EntityBuilder.CreateDraggable(EntityDatabase.Instance["bakery"]!, takeMoney: true)!;
        site.BuildTimerStart(site.Pack!.time, forced: true, takeMoney: true);
        // Six monuments save 6%, and 20 × 0.94 = 18.8 is expected as 19. Forty at the same rate
        // would leave 12 seconds, so the 17 shows the limit.
        Assert.Equal(seconds, site.GetData<ComponentJobQueueData>()!.GetCurrentJob()!.Length);
    }

    [Fact]
    public void Where_a_monument_saves_time_it_says_so()
    {
        Enter();
        Player.Current.level = 3;
        for (var i = 0; i < 6; i++)
            EntityBase.Create(EntityDatabase.Instance["monument-hammer"], Vector3.Zero)!.OnBuild();
        var site = EntityBuilder.CreateDraggable(EntityDatabase.Instance["bakery"]!, takeMoney: true)!;
        site.BuildTimerStart(600, forced: true, takeMoney: true);
        var plate = GUIManager.GetWindow<UIProgressInterface>()!;
        plate.Open(site);
        Play(1);
        Assert.Contains("-6%", UIProbe.Texts(plate.SceneObject));
        Assert.Equal(GUIItem.GoodColor, plate.SceneObject.Find("Plate/Main/Bar/Label")!.Get<Text>()!.Color);
    }

    [Fact]
    public void What_is_missing_stays_red_for_the_owners_of_a_multitool()
    {
        Enter();
        // The booster has to be in force before Init, because the colour is read right after it
        // with no play in between.
        VIP.BoosterAddLevel(VIP.BoosterType.Multitool);
        var icon = Assets.Get<Template>("item-icon").Copy().Get<ItemPrefab>()!;
        icon.Init(ItemDatabase.Instance["brick"], 3, 1, true, true);
        Assert.Equal(GUIItem.BadColor, icon.GetInChildren<Text>(withInactive: true)!.Color);
    }

    [Theory]
    [InlineData("monument-bread", "bakery", "bread", 25)]
    [InlineData("monument-carrot", "field", "carrot", 102)]
    [InlineData("monument-bread", "field", "carrot", 120)]
    public void Monuments_hurry_the_work_that_they_honour_and_no_other(string monument, string place, string product, int seconds)
    {
        Enter();
        for (var i = 0; i < 40; i++)
            EntityBase.Create(EntityDatabase.Instance[monument], Vector3.Zero)!.OnBuild();
        var producer = (EntityProducer)EntityBase.Create(EntityDatabase.Instance[place], new(9, 0, 6))!;
        producer.jobs.ClearDrop();
        Assert.True(producer.StartJob(ItemDatabase.Instance[product]));
        // Carrots take 120 seconds under forty bread monuments, but 102 under forty carrot ones,
        // which is 15% less.
        Assert.Equal(seconds, producer.jobs.GetCurrentJob()!.Length);
    }
}
