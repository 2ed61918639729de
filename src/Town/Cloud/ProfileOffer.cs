namespace Tervik.Town.Cloud;

/// <summary>Offers the player a town that was saved elsewhere, and lets him look at it before he decides.</summary>
public abstract class ProfileOffer(string title) : Component
{
    [Designer] protected StringLocale DialogTitle { get; private set; } = title;

    [Designer] StringLocale PreviewModeMessage = "cloud_question";
    [Designer] StringLocale PreviewModeReplace = "cloud_keep";
    [Designer] StringLocale PreviewModeAskLater = "cloud_later";
    [Designer] StringLocale PreviewModeCancel = "cloud_back";

    /// <param name="blocker">Tells the help report what holds back the saves.</param>
    /// <param name="failure">Said when there is no such town.</param>
    private protected ProfilePreview MakePreview(string blocker, StringLocale failure, Action<bool> onEnded) => new()
    {
        Blocker = blocker,
        Title = DialogTitle!,
        Question = PreviewModeMessage!,
        Keep = PreviewModeReplace!,
        AskLater = PreviewModeAskLater!,
        GoBack = PreviewModeCancel!,
        Failure = failure!,
        Ended = onEnded,
    };
}
