/*
 * Checks when the question for a vote appears and what counts as an answer. Each test enters the
 * town and asks either directly or through the window's own conditions, then plays some seconds,
 * since the question may come with a delay.
 */
namespace Tervik.Town.Tests.Settings;

public class VoteTests() : TownRun(("forum.json", """{ "addTo": "ServerConfig", "forumURL": "https://example.org" }"""u8.ToArray()))
{
    [Theory]
    [InlineData("Vote", true)]
    [InlineData("Close", false)]
    [InlineData("", false)]
    [InlineData("Speaker", false)]
    public void Only_who_says_so_has_voted(string button, bool hasVoted)
    {
        Enter();
        var votes = 0;
        UIVoteInterface.Show(() => votes++);
        Play(1);
        // Escape, the close button and a tutorial that takes over must all close the window
        // without counting as a vote.
        if (button == "")
            Press(Key.Escape);
        else if (button == "Speaker")
            UITutorialInterface.Show("Listen!", null, TutorialPosition.TopLeft, false, null, false);
        else
            Click(button);
        Assert.Equal((hasVoted ? 1 : 0, false), (votes, GUIManager.IsWindowOpened<UIVoteInterface>()));
    }

    [Fact]
    public void Whoever_has_left_for_a_friend_is_asked_only_at_home()
    {
        Enter();
        WindowBase.CanOpenGlobal += window => window is not UILevelUpInterface;
        Player.Current.level = 7;
        var question = GUIManager.GetWindow<UIVoteInterface>()!;
        question.ShowVoteInterface();
        // The player leaves while the question is still pending; it must not pop up at the
        // friend's place.
        Players.LoadFriend("bot_friend", "Olga");
        Play(8);
        Assert.False(question.IsOpened);
        Players.ReturnHome(check: true);
        Play(2);
        question.ShowVoteInterface();
        Play(8);
        Assert.True(question.IsOpened);
    }

    [Fact]
    public void Nobody_is_asked_every_day_for_ever()
    {
        Enter();
        Player.Current.level = 7;
        var asked = 0;
        for (var day = 0; day < 5; day++)
        {
            Clock.Advance(days: 1);
            ComeBack();
            GUIManager.GetWindow<UIVoteInterface>()!.ShowVoteInterface();
            Play(8);
            if (!GUIManager.IsWindowOpened<UIVoteInterface>())
                continue;
            asked++;
            Press(Key.Escape);
        }
        // Five days bring only three questions, though each was merely closed with Escape and
        // never answered.
        Assert.Equal(3, asked);
    }
}
