/*
 * Feeds seeded damage from Vandal to the loading of a town, once as broken bytes and once as
 * forged values.
 */
namespace Tervik.Town.Tests.Cloud;

public sealed class DamageTests() : TownRun(("server.json", """[{ "addTo": "profile-server", "defaultProfileURL": "https://towns.example" }]"""u8.ToArray()))
{
    static Dictionary<string, string> Town => ShippedTown.Find("bot_friend")!.ToProfile();

    [Fact]
    public void A_damaged_answer_is_the_whole_town_or_none()
    {
        Enter();
        // OfType drops the nulls of seeds that pass, so only failure messages remain.
        Assert.Empty(Enumerable.Range(0, 300).Select(seed => Vandal.TryAnswer(Town, seed)).OfType<string>());
    }

    [Fact]
    public void A_forged_town_keeps_nobody_from_going_home()
    {
        Enter();
        Assert.Empty(Enumerable.Range(0, 12).Select(seed => Vandal.TryTown(this, Town, seed)).OfType<string>());
        TakeErrors();
    }
}
