namespace Tervik.SDK.Tests.Timing;

public class ClocksTests : FreshRun
{
    int ticks;

    [Fact]
    public void The_clock_ticks_once_for_each_change_of_the_second_whichever_way_it_went()
    {
        Assert.Equal(0, Clocks.time);
        WakeClock();
        Assert.Equal(Clocks.ToTime(Clock.Utc), Clocks.time);

        Clock.Advance(0.5);
        Frames(2);
        Assert.Equal(0, ticks);
        Clock.Advance(0.5);
        Frames(2);
        Assert.Equal(1, ticks);
        Clock.Advance(3600);
        Frames(1);
        Clock.Advance(-7200);
        Frames(1);
        Assert.Equal(3, ticks);
        Assert.Equal(Clocks.ToTime(Clock.Utc), Clocks.time);
    }

    [Fact]
    public void Time_spent_in_earlier_sessions_is_set_once()
    {
        WakeClock();
        Clocks.totalTimeInGame = 500;
        Clocks.totalTimeInGame = 900;
        Clock.Advance(60);
        Frames(1);
        Assert.Equal((60, 560), (Clocks.timeSienceStartup, Clocks.totalTimeInGame));
    }

    [Theory]
    [InlineData("Europe/Berlin", 7, 14)]
    [InlineData("Europe/Berlin", 1, 13)]
    // Its winter time counts as the unusual one, an hour less.
    [InlineData("Europe/Dublin", 1, 12)]
    [InlineData("Europe/Dublin", 7, 13)]
    public void The_clock_shows_what_the_player_s_does(string zone, int month, int hour)
    {
        Time.Clock = new WallClock(new DateTime(2025, month, 1, 12, 0, 0), TimeZoneInfo.FindSystemTimeZoneById(zone));
        new SceneObject("town").Add<Clocks>();
        Assert.Equal(Clocks.ToTime(new(2025, month, 1, hour, 0, 0)), Clocks.time);
    }

    [Theory]
    [InlineData(0, "00:00", "0000")]
    [InlineData(59.9996f, "01:00", "0100")]
    [InlineData(65, "01:05", "0105")]
    [InlineData(600, "10:00", "1000")]
    [InlineData(3600, "1:00", "0100")]
    [InlineData(3900, "1:05", "0105")]
    [InlineData(90000, "25:00", "0100")]
    [InlineData(93784, "26:03", "0203")]
    public void Durations_show_as_digits(float seconds, string text, string digits)
    {
        Assert.Equal(text, Clocks.SecToTimeWithoutLetters(seconds));
        Assert.Equal(digits, string.Concat(Clocks.SecToArray(seconds)));
    }

    [Theory]
    [InlineData(21, 5)]
    [InlineData(6, 9)]
    [InlineData(9, 21)]
    public void A_daily_schedule_goes_on_with_its_next_hour(int hour, int next) =>
        Assert.Equal(next, Clocks.GetClosestHour([9, 21, 5], hour));

    void WakeClock()
    {
        new SceneObject("town").Add<Clocks>();
        Clocks.OnTick += () => ticks++;
    }
}
