/*
 * Checks what runs when a saved game meets a newer version of the program. The setup passed to
 * Open stores a profile and places the reactors, and the tests then look at which packs and
 * reactors were called. A failure on the way must leave the stored game untouched.
 */
namespace Tervik.SDK.Tests.Players;

public class MigrationTests : TownRun
{
    /// <summary>
    /// What lies above the saved version and up to the running one is applied: from 1.2 to 1.5 that
    /// is 1.3 and 1.5, but neither 1.2 nor 1.6. The reactor's 1.4 follows the same rule.
    /// </summary>
    [Theory]
    [InlineData("1.2", "1.5", "1.3 1.5", true)]
    [InlineData("1.4", "1.5", "1.5", false)]
    [InlineData("1.3", "1.4", "", true)]
    [InlineData("1.5", "1.5", "", false)]
    public void A_game_passes_through_every_version_it_skipped(string saved, string running, string packs, bool isReached)
    {
        var told = new List<string>();
        var player = Open(() =>
        {
            App.Version = running;
            Store(new() { ["lvl"] = "9", ["ver"] = saved });
            var reactors = new SceneObject("reactors");
            reactors.Add<Packs>().Told = told;
            reactors.Get<Packs>()!.Packs = [.. new[] { "1.2", "1.3", "1.5", "1.6" }.Select(version => new Pack { UpdateTo = new(version) })];
            reactors.Add<Reactor>().TargetVersion = new("1.4");
        });
        Assert.Equal(packs, string.Join(' ', told));
        Assert.Equal(isReached, Scenes.Find<Reactor>()!.HasReacted);
        Assert.True(player.Loaded);
    }

    [Fact]
    public void A_game_that_breaks_on_its_way_to_a_new_version_stays_as_it_was()
    {
        var player = Open(() =>
        {
            App.Version = "1.5";
            Store(new() { ["lvl"] = "9", ["ver"] = "1.2", ["purse"] = """{"c":55}""" });
            // Runs before the failing handler, so a save made afterwards would hold 0 coins.
            Player.OnVersionChanged += (_, _) => Purse.Coins = 0;
            Player.OnVersionChanged += (_, _) => throw new InvalidOperationException("lost the map");
        });
        Assert.Equal(Player.LoadPhase.Failed, player.LoadingPhase);
        App.Close();
        Assert.Contains("lost the map", TakeErrors()[0]);
        StartAnew();
        // Opened as 1.2 the game needs no migration; the pattern serves to run Open before Coins
        // is read.
        Assert.Equal(55, Open(() => App.Version = "1.2") is { } ? Purse.Coins : 0);
    }

    sealed class Pack : VCPackBase;

    sealed class Packs : VCReactor<Pack>
    {
        public List<string> Told { get; set; } = [];
        protected override void ApplyPack(Player player, Pack pack) => Told.Add($"{pack.UpdateTo}");
    }

    sealed class Reactor : VCReactor
    {
        public bool HasReacted { get; private set; }
        protected override void OnVersionChanged(Player player) => HasReacted = true;
    }
}
