namespace Tervik.SDK.Tests.Configuration;

public class MiniDatabaseTests : FreshRun
{
    [Fact]
    public void Settings_are_found_by_index_and_name_and_the_first_of_two_wins()
    {
        var template = SceneObject.NewTemplate("tables", isRect: false);
        var (first, second) = (new MiniDatabaseSettings { Name = "a", Index = 3 }, new MiniDatabaseSettings { Name = "a", Index = 3 });
        template.Add<Moods>().AllSettings.AddRange([first, second]);
        template.MoveTo(Scenes.Active);

        var moods = MiniDatabase<MiniDatabaseSettings>.Instance!;
        Assert.Same(moods, MiniDatabase.GetInstance(typeof(Moods)));
        Assert.Same(first, moods[3]);
        Assert.Same(first, moods["a"]);
        Assert.Null(moods[0]);
        Assert.Null(moods[5]);
        Assert.Equal(3, moods.MaxID);
    }

    sealed class Moods : MiniDatabase<MiniDatabaseSettings>;
}
