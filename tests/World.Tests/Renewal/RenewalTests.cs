/*
 * Checks what becomes of a saved town when the game opens it again. The tests place entities with
 * Put, then save, restart and open, mostly through BeginVersion, which sets version 2.0 and adds
 * one component while the player loads. Places gives the result as name, x and z in the order of
 * the town's entities, so the expected strings depend on the order of placing.
 */
namespace Tervik.World.Tests.Renewal;

/// <summary>Towns that an older version saved, with a designers' house at 10, 7.5.</summary>
public class RenewalTests : Grid.MapRun
{
    static string Places => string.Join(", ", PlayerEntities.Current.GetEntities().Select(entity => $"{entity.name} {entity.ViewObjectWorldPosition.X} {entity.ViewObjectWorldPosition.Z}"));

    [Fact]
    public void What_is_in_the_way_of_something_new_is_stored_or_goes()
    {
        Put("house", 3, 3);
        Put("cow", 0.5f, 2.5f);
        Put("house", 7, 12);
        BeginVersion<VCFreeArea>(area =>
        {
            area.TargetVersion = new("2.0");
            // With this offset the box spans x 0.5 to 10.5 and z 2.5 to 7.5. The house at 3, 3
            // goes by its category, the cow on the corner is stored, and the designers' house is
            // spared by its id.
            area.Transform.Position = new(0.5f, 0, 0);
            area.Collider = area.SceneObject.Add<BoxCollider>();
            (area.Collider.Center, area.Collider.Size) = (new(5, 0, 5), new(10, 1, 5));
            area.EntitiesToIgnore = [EntityID.GetValue(10, isDefault: true)];
            area.CategoriesToDestroy = [Database.GetCategoryHash("Houses")];
        });
        Assert.Equal("house 10 7.5, house 7 12", Places);
        Assert.Equal(["cow"], PlayerEntities.Current.GetEntitiesInStorage().Select(data => data.Name));
    }

    [Fact]
    public void A_designers_house_moves_out_of_the_way_even_if_the_player_skipped_that_version()
    {
        Put("shed", 10.5f, 7.5f);
        Put("shed", 20.5f, 7.5f);
        // So many that they are still appearing when the new version begins.
        for (var i = 0; i < 30; i++)
            Put("cow", 3.5f, 3.5f);
        BeginVersion<VCRepositionEntities>(reactor => reactor.Packs =
        [
            new() { UpdateTo = new("1.5"), Entities = [EntityDatabase.Instance["house"]!] },
            new() { UpdateTo = new("2.0"), Entities = [EntityDatabase.Instance["shed"]!] },
        ]);
        Assert.StartsWith("house 9 7.5, shed 10.5 7.5, shed 20.5 7.5, cow", Places, StringComparison.Ordinal);
    }

    [Fact]
    public void A_designers_house_goes_back_to_its_place()
    {
        // The designers' house is the first entity; the player's own house of the same kind must
        // stay at 7, 7.
        PlayerEntities.Current.GetEntities()[0].ViewObjectWorldPosition = new(2, 0, 2.5f);
        Put("house", 7, 7);
        BeginVersion<VCResetEntities>(reactor => reactor.Packs = [new() { UpdateTo = new("2.0"), Entities = [EntityDatabase.Instance["house"]!] }]);
        Assert.Equal("house 10 7.5, house 7 7", Places);
    }

    [Fact]
    public void What_cannot_be_where_it_is_gets_another_place()
    {
        Put("shed", 3.5f, 3.5f);
        Put("shed", 3.5f, 3.5f);
        Put("cow", 3.5f, 3.5f);
        Put("shed", 400.5f, 3.5f);
        Player.Current.Save(forced: true);
        Restart();
        Misplacements.Watch();
        Open();
        // The second shed moves by one and the far one comes back from 400.5 to 24.5, hence two
        // log entries.
        Assert.Equal("house 10 7.5, shed 3.5 3.5, shed 2.5 3.5, cow 3.5 3.5, shed 24.5 3.5", Places);
        Assert.Equal(2, Logged.Count(entry => entry.Text.Contains("where it can't be", StringComparison.Ordinal)));
    }

    static void Put(string name, float x, float z)
    {
        EntityBase.Create(EntityDatabase.Instance[name], new(x, 0, z));
        Frames(3);
    }

    void BeginVersion<T>(Action<T> prepare) where T : Component, new()
    {
        // Beginners start anew with every version.
        Player.Current.level = 9;
        Player.Current.Save(forced: true);
        Restart();
        App.Version = "2.0";
        // Has to be subscribed before Open, which loads the player and so raises the event.
        Player.OnBeforeLoad += (_, _) => prepare(new SceneObject("renewal").Add<T>());
        Open();
    }
}
