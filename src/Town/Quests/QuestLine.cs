/*
 * Fills one row from an objective: icon, text, counter and mark. The button closes all windows
 * before the objective shows its place, and is there only while the objective is incomplete.
 */
namespace Tervik.Town.Quests;

/// <summary>Something that a quest asks for, and a button that leads to where it is done.</summary>
public sealed class QuestLine : GUIItem
{
    [Designer] Image itemImage = null!;
    [Designer] Text itemProgress = null!;
    [Designer] Text itemDescription = null!;
    [Designer] Button infoButton = null!;

    /// <summary>The mark of what is done.</summary>
    [Designer] Image okImage = null!;
    [Designer] SceneObject divider = null!;

    public void Init(QuestActions.Objective obj)
    {
        Init();
        (itemImage.Sprite, itemDescription.Value) = (obj.Icon, obj.Text);
        // A goal of one needs no counter.
        itemProgress.SceneObject.IsOn = obj.MaxProgress > 1;
        // Progress is capped for display: 7 of 5 reads 5 / 5.
        itemProgress.Value = $"{Math.Min(obj.Progress, obj.MaxProgress).ToStringShortened()} / {obj.MaxProgress.ToStringShortened()}";
        ExtendedChangeColor(obj.MaxProgress <= obj.Progress ? GoodColor : StandartColor, itemProgress);
        okImage.IsEnabled = obj.IsComplete;
        infoButton.SceneObject.IsOn = !obj.IsComplete;
        // A row can be filled again, and an earlier objective's handler would otherwise still run.
        infoButton.Clicked.Clear();
        infoButton.Clicked.Raised += () =>
        {
            GUIManager.CloseAllWindows(false);
            obj.Show();
        };
    }

    public void SetActiveDivider(bool isShown) => divider.IsOn = isShown;
}
