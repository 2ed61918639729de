namespace Tervik.Town.Tests.Playing;

public class ChangedSaveTests
{
    [Fact]
    public void One_wrong_value_in_a_saved_game_costs_no_more_than_it_held()
    {
        var grown = ChangedSave.Grow(level: 2);
        Assert.Empty(Enumerable.Range(0, 12).Select(seed => ChangedSave.Try(grown, seed)).OfType<string>());
    }
}
