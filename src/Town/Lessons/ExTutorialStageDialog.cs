namespace Tervik.Town.Lessons;

public static class ExTutorialStageDialog
{
    /// <summary>Lets somebody say a line at the end of a branch; without a line what was said before goes.</summary>
    public static TutorialAction AddDialog(
        this TutorialPrefab _prefab, StringLocale _string, bool _hideNextButton, TutorialPosition _position, bool _doNotWait, EntityData? _speaker)
    {
        if (!_string.IsAssigned())
        {
            var close = _prefab.AddStage<TutorialStageDialogClose>(-1);
            close.Weak = true;
            return close;
        }
        var dialog = _prefab.AddStage<TutorialStageDialog>(-1);
        (dialog.Text, dialog.HideNextButton, dialog.Position, dialog.DoNotWait, dialog.SpeakerObject) = (_string, _hideNextButton, _position, _doNotWait, _speaker);
        return dialog;
    }
}
