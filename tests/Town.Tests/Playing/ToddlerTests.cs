/*
 * Lets the random player loose on a grown town: two seeds must meet no fault, and a third must
 * play the same game twice.
 */
namespace Tervik.Town.Tests.Playing;

public class ToddlerTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Whatever_somebody_does_who_can_not_read_leaves_the_town_in_order(int seed)
    {
        using var toddler = new Toddler(seed);
        // With a rest after 40 deeds, 240 make six full checks, the last one at the very end.
        Assert.Null(toddler.PlayAround(240));
    }

    [Fact]
    public void The_same_seed_does_the_same_again()
    {
        Assert.Equal(Play(), Play());

        static (string, float, long) Play()
        {
            using var toddler = new Toddler(3);
            toddler.PlayAround(60);
            // The random state and the frame number show a drift that the told deeds would hide.
            return (string.Join('\n', toddler.Story), Chance.Value, Time.Frame);
        }
    }
}
