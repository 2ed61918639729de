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
        Assert.Equal(seconds, site.GetData<ComponentJobQueueData>()!.GetCurrentJob()!.Length);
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
        Assert.Equal(seconds, producer.jobs.GetCurrentJob()!.Length);
    }
}
