/*
 * Damages random or chosen places of the grown save and checks, through Try and Lose of
 * ChangedSave, that loading it costs the player nothing beyond the damaged value.
 */
namespace Tervik.Town.Tests.Playing;

public class ChangedSaveTests
{
    [Fact]
    public void One_wrong_value_in_a_saved_game_costs_no_more_than_it_held()
    {
        using var town = new ChangedSave(ChangedSave.Grown);
        // Round 0 takes seeds 0 to 4 and round 15 takes 75 to 79, so 80 changes run in batches of
        // five.
        Assert.Empty(Enumerable.Range(0, 16).SelectMany(round => town.Try(5 * round, 5)));
    }

    [Fact]
    public void A_list_of_which_nothing_can_be_read_is_never_taken_for_an_empty_one()
    {
        using var town = new ChangedSave(ChangedSave.Grown);
        string[] places = ["it", "it.st", "en", "en.list", "en.rem", "en.stlist", "zn", "zn.o", "qm.farm", "qm.farm.c", "cq.cmp", "cdt.bstr", "cdt.bstr.l"];
        // Lose returns an empty string only if the older game was tried and nothing owned shrank,
        // so quietly accepting the value fails too.
        Assert.All(places, place => Assert.Equal("", town.Lose(place, place.Contains('.') ? "5" : "{}")));
        Assert.All(places.Where(place => place.Count('.') > 0 && place is not ("qm.farm" or "cdt.bstr")), place => Assert.Equal("", town.Lose(place, "[null]")));
    }

    [Fact]
    public void Nobody_loses_his_barn_or_a_whole_part_of_his_game_while_an_older_one_still_has_it()
    {
        using var town = new ChangedSave(ChangedSave.Grown);
        Assert.All(["it.st.0", "it.st.1", "lvl"], place => Assert.Equal("", town.Lose(place, "\"Infinity\"")));
        Assert.All(["it.st.0.i", "it", "en", "zn", "qm", "cdt", "lvl"], place => Assert.Equal("", town.Lose(place, null)));
        Assert.All(["it", "en"], place => Assert.Equal("", town.Lose(place, "\"\"")));
    }
}
