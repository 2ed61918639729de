namespace Tervik.Town.Tests.Playing;

public class ChangedSaveTests
{
    [Fact]
    public void One_wrong_value_in_a_saved_game_costs_no_more_than_it_held()
    {
        using var town = new ChangedSave(ChangedSave.Grown);
        Assert.Empty(Enumerable.Range(0, 16).SelectMany(round => town.Try(5 * round, 5)));
    }
}
