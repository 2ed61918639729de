/*
 * Opens the vote window with a callback that counts, and checks that only its Vote button calls
 * it, once, while closing or Escape leaves the count at zero.
 */
namespace Tervik.Town.Tests.Rating;

public class VoteTests : TownRun
{
    [Theory]
    [InlineData("Vote", true)]
    [InlineData("Close", false)]
    [InlineData("", false)]
    public void Only_who_says_so_has_voted(string button, bool hasVoted)
    {
        Enter();
        var votes = 0;
        UIVoteInterface.Show(() => votes++);
        Play(1);
        if (button == "")
            Press(Key.Escape);
        else
            Click(button);
        Assert.Equal(hasVoted ? 1 : 0, votes);
    }
}
