/*
 * Opens the speaker's panel or the training window with fixed content; the training showcases only
 * hand their enum value to the shared Open of Training.
 */
namespace Tervik.Town.Lessons;

sealed class Speaker : Showcase
{
    public override void Open() =>
        UITutorialInterface.Show(Language.Get("lesson_hello"), () => { }, TutorialPosition.TopLeft, false, EntityDatabase.Instance["basil"], false);
}

sealed class SpeakerAtRight : Showcase
{
    /// <summary>
    /// Passes null where Speaker passes an empty callback, as a dialog does that waits for no
    /// answer.
    /// </summary>
    public override void Open() =>
        UITutorialInterface.Show(Language.Get("lesson_hello"), null, TutorialPosition.TopRight, false, EntityDatabase.Instance["basil"], false);
}

abstract class Training(TraningAnimationEnum shown) : Showcase
{
    /// <summary>
    /// The true unlocks the OK button as soon as the window opens.
    /// </summary>
    public override void Open() => GUIManager.GetWindow<UITraningAnimation>()!.PlayAnim(shown, true);
}

sealed class TrainingToHarvest() : Training(TraningAnimationEnum.harvest);

sealed class TrainingToSow() : Training(TraningAnimationEnum.sowFields);

sealed class TrainingToGrow() : Training(TraningAnimationEnum.sowLogic);

sealed class TrainingToBuy() : Training(TraningAnimationEnum.buyChicken);

sealed class TrainingToMove() : Training(TraningAnimationEnum.moveBuilding);
