/*
 * Opening it shows the vote interface, with an empty callback.
 */
namespace Tervik.Town.Rating;

sealed class VoteWindow : Showcase
{
    public override void Open() => UIVoteInterface.Show(() => { });
}
