namespace Tervik.Town.Tests.Loading;

public class SaveWarningTests : TownRun
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_plays_where_nothing_can_be_saved_is_told_once(bool isKnownFromTheStart)
    {
        if (isKnownFromTheStart)
            FillDisk();
        Enter();
        FillDisk();
        Play(2);
        Assert.Contains("Your town can't be saved", TextsInSight());
        Click("OK");
        Play(1);
        FillDisk();
        Play(2);
        Assert.DoesNotContain("Your town can't be saved", TextsInSight());
    }

    static void FillDisk()
    {
        var file = Path.Combine(DataFolder.Path, "full");
        File.WriteAllText(file, "");
        var store = new FileStore(Path.Combine(file, "preferences"));
        store.Save(new Dictionary<string, Lazy<string>>());
        store.Finish();
    }
}
