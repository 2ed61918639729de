namespace Tervik.Town.Tests;

public class ContentTests : FreshRun
{
    [Fact]
    public void Nothing_in_the_content_has_to_be_mended()
    {
        Assets.Open(ContentFiles.Shipped);
        Assert.Empty(Assets.LoadAll());
    }

    /// <summary>Some changes of many; "mistakes" among the benchmarks tries as many as wanted.</summary>
    [Fact]
    public void Whatever_a_designer_gets_wrong_the_game_works_or_tells_what_to_mend()
    {
        for (var seed = 0; seed < 8; seed++)
        {
            var scribbler = new Scribbler(seed);
            StartAnew();
            Assets.Open(new(scribbler.Scribble()));
            if (Assets.LoadAll().Count > 0)
                continue;
            Beginning.Start();
            Play(1);
            Assert.Equal($"{scribbler.Change}: ", $"{scribbler.Change}: {string.Join('\n', TakeErrors())}");
        }
    }
}
