/*
 * Turns a dialog request from Messages into a window. Ask keeps the callback, fills the texts and
 * opens at once or queued; a press leads to Answer, which hands the button's index to that
 * callback.
 */
namespace Tervik.Town.Windows;

/// <summary>Puts a question to the player, on top of whatever is open.</summary>
public sealed class QuestionWindow : WindowBase
{
    [Designer] Text title = null!;
    [Designer] Text message = null!;

    /// <summary>As many answers as there can be.</summary>
    [Designer] List<Button> answers = [];

    Action<int>? onResult;

    public override void Initialize()
    {
        base.Initialize();
        Messages.OnDialogRequested += Ask;
        for (var i = 0; i < answers.Count; i++)
        {
            // A copy for each pass: a lambda over i itself would give answers.Count for every
            // button.
            var index = i;
            answers[i].Clicked.Raised += () => Answer(index);
        }
    }

    protected override void OnDestroy() => Messages.OnDialogRequested -= Ask;

    void Ask(string title, Action<int>? onResult, string? message, IEnumerable<ILabeledIcon>? icons, bool isQueued, string[] buttons)
    {
        this.onResult = onResult;
        (this.title.Value, this.message.Value) = (title.Localize(), message?.Localize() ?? "");
        for (var i = 0; i < answers.Count; i++)
        {
            // With three buttons and two texts, the third button goes off.
            answers[i].SceneObject.IsOn = i < buttons.Length;
            if (i < buttons.Length)
                answers[i].GetInChildren<Text>(withInactive: true)!.Value = buttons[i].Localize();
        }
        if (isQueued)
            GUIManager.OpenWindowQueued<QuestionWindow>(Delay.Priority.Normal);
        else
            Open();
    }

    void Answer(int index)
    {
        // Closes first, so that a callback which asks the next question doesn't have its window
        // shut again.
        Close();
        onResult?.Invoke(index);
    }
}
