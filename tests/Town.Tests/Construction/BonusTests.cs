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
}
