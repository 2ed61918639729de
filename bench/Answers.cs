/*
 * Starts a headless game whose content names a profile server, then lets Vandal act on one
 * friend's town, once for each seed as a server's answer and once as a forged town. Any text that
 * comes back is a failure, and one failure makes the exit code 1.
 */
using Tervik.Town.Tests.Cloud;

namespace Tervik.Bench;

/// <summary>Lets the profile server answer with damage, and friends send forged towns. Nothing of it may reach the own town.</summary>
static class Answers
{
    static readonly (string, byte[])[] address = [("server.json", """[{ "addTo": "profile-server", "defaultProfileURL": "https://towns.example" }]"""u8.ToArray())];

    public static int Try(int answers, int towns)
    {
        using var run = new HeadlessRun();
        Assets.Open(new ContentFiles([.. Tervik.Town.Tests.Scribbler.Shipped, .. address]));
        Beginning.Start();
        run.Play(10);
        var town = ShippedTown.Find("bot_friend")!.ToProfile();
        var before = PlayerItems.Current.ItemCount(Item.CoinID);
        // OfType drops the nulls of harmless attempts, and ToList runs them all here, before the
        // coins are counted again.
        var failures = Enumerable.Range(0, answers).Select(seed => Vandal.TryAnswer(town, seed))
            .Concat(Enumerable.Range(0, towns).Select(seed => Vandal.TryTown(run, town, seed))).OfType<string>().ToList();
        if (PlayerItems.Current.ItemCount(Item.CoinID) < before)
            failures.Add("coins are missing");
        failures.ForEach(Console.WriteLine);
        Console.WriteLine($"{answers + towns - failures.Count} of {answers + towns} attempts did no harm.");
        return failures.Count > 0 ? 1 : 0;
    }
}
