/*
 * Adds a tutorial to the town as a piece of JSON and checks that its stages wait for one another:
 * it needs level 13, then calls the train, and gives 7 gems only once the train is there.
 */
using System.Text;

namespace Tervik.Town.Tests.Railway;

public class FirstTrainTests() : TownRun(("zz/script.json", Encoding.UTF8.GetBytes(Script)))
{
    const string Script = """
        [{ "addTo": "town", "objects": [{ "name": "Script", "components": [{
            "type": "Tutorial", "savegameKey": "script", "autoStart": "once",
            "stages": [{ "type": "SetWeak" }, { "type": "OnLevel", "level": 13, "waitForAnimation": false }, { "type": "StartShip", "deskType": "exportParts" }, { "type": "GiveItem", "items": ["7 gem"] }]
        }] }] }]
        """;

    [Fact]
    public void A_script_can_call_the_train_and_wait_for_it()
    {
        Enter();
        var (station, gems) = ((EntityExportParts)PlayerEntities.Current.GetEntity("railway")!, Count("gem"));
        Player.Current.level = 13;
        Play(2);
        // Two seconds are enough to call the train but not for its arrival, so the gems of the
        // last stage are still missing.
        Assert.False(station.IsVehicleAvailible);
        Assert.Equal(gems, Count("gem"));
        Play(10);
        Assert.True(station.IsVehicleAvailible);
        Assert.Equal(gems + 7, Count("gem"));
    }
}
