/*
 * Opens the vote question with an empty callback, so voting from here leaves didVote unchanged.
 */
namespace Tervik.Town.Settings;

sealed class VoteWindow : Showcase
{
    public override void Open() => UIVoteInterface.Show(() => { });
}
