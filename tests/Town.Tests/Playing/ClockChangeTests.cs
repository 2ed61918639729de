/*
 * Loads the busy town, moves the device clock by each jump and compares the waiting times in the
 * saved game before and after. TimesLeft reads Player.param, so a forced save comes before each
 * reading. After one more hour, the timers known at the start must be gone from the "en" section.
 */
namespace Tervik.Town.Tests.Playing;

/// <summary>A town in which everything is going on, while somebody sets the clock of his device.</summary>
public class ClockChangeTests : TownRun
{
    const int Hour = 3600, Day = 86400;

    [Theory]
    [InlineData(false, -Hour)]
    [InlineData(true, -Hour)]
    [InlineData(false, -3 * Day)]
    [InlineData(true, -3 * Day)]
    [InlineData(false, 2 * Hour, -2 * Hour)]
    [InlineData(true, 2 * Hour, -2 * Hour)]
    [InlineData(false, 3 * Day, -3 * Day)]
    [InlineData(true, 3 * Day, -3 * Day)]
    public void Whatever_the_clock_says_nothing_takes_longer(bool isClosed, params int[] jumps)
    {
        Open(ChangedSave.Grown);
        var before = TimesLeft();
        Assert.True(before.Count > 5);
        foreach (var jump in jumps)
        {
            // A closed game is torn down before the jump and begun after it, so it meets the new
            // time only on loading.
            if (isClosed)
                StartAnew();
            Clock.Advance(jump);
            if (isClosed)
                Begin();
            Play(5);
            Player.Current.Save(forced: true);
        }
        // A timer that was unknown before counts as 0, so a newly started one is reported here
        // too.
        var late = TimesLeft().Where(timer => timer.Value > before.GetValueOrDefault(timer.Key)).Select(timer => $"{timer.Key}: {before.GetValueOrDefault(timer.Key)} {timer.Value}");
        Assert.Equal("", string.Join("\n", late));
        Clock.Advance(Hour);
        Play(5);
        Player.Current.Save(forced: true);
        Assert.Equal("", string.Join("\n", TimesLeft().Where(timer => timer.Key.StartsWith("en") && before.ContainsKey(timer.Key))));
    }

    void Open(Dictionary<string, string> profile)
    {
        StartAnew();
        ChangedSave.PutOn(this, profile);
        Begin();
        Play(5);
        Player.Current.Save(forced: true);
    }

    /// <summary>Seconds until whatever the saved game is waiting for.</summary>
    static Dictionary<string, long> TimesLeft()
    {
        // A whole number counts as a timer only if it lies ahead of Clocks.time by less than 400
        // days, so one that has run out drops from the result.
        var times = new Dictionary<string, long>();
        foreach (var (key, text) in Player.param)
            if (JSONHelper.Parse(text) is JsonObject section)
                foreach (var node in ChangedSave.Places(section))
                    if (node is JsonValue value && value.TryGetValue<long>(out var time) && time - Clocks.time is > 0 and < 400 * Day)
                        times[key + NameOf(node)] = time - Clocks.time;
        return times;
    }

    /// <summary>Things in town are known by their ids, since their order changes.</summary>
    static string NameOf(JsonNode node)
    {
        // The nearest parent with an eId names the value: with eId 17 at list[3], the path
        // list[3].job.t becomes " 17.job.t", whatever the index.
        for (var up = node; up != null; up = up.Parent)
            if (up is JsonObject thing && thing.ContainsKey("eId"))
                return $" {thing["eId"]}{node.GetPath()[up.GetPath().Length..]}";
        return node.GetPath()[1..];
    }
}
