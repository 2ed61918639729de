namespace Tervik.World.Quests;

partial class QuestActions
{
    /// <summary>An objective as windows show it.</summary>
    public sealed class Objective(QuestLogic owner, string text, string? hint, Sprite? icon, double progress, double maxProgress)
    {
        public Objective(QuestLogic owner, string text, string? hint, Sprite? icon, bool isDone) : this(owner, text, hint, icon, isDone ? 1 : 0, 1) { }

        public Objective(QuestLogic owner, string text, string? hint, double progress, double maxProgress) : this(owner, text, hint, null, progress, maxProgress) { }

        public Objective(QuestLogic owner, string text, string? hint, bool isDone) : this(owner, text, hint, null, isDone) { }

        public Objective(QuestLogic owner, string text, Sprite? icon, double progress, double maxProgress) : this(owner, text, null, icon, progress, maxProgress) { }

        public Objective(QuestLogic owner, string text, Sprite? icon, bool isDone) : this(owner, text, null, icon, isDone) { }

        public Objective(QuestLogic owner, string text, double progress, double maxProgress) : this(owner, text, null, null, progress, maxProgress) { }

        public Objective(QuestLogic owner, string text, bool isDone) : this(owner, text, null, null, isDone) { }

        public QuestLogic Owner => owner;
        public string Text => text;
        public string? Hint => hint;
        public double Progress => progress;
        public double MaxProgress => maxProgress;

        /// <summary>Its own, else that of the quest.</summary>
        public Sprite? Icon { get => icon ??= owner.OwnerActions?.OwnerQuest?.Icon; set => icon = value; }

        public bool IsSkipped => owner.IsSkipped;
        public bool IsComplete => progress >= maxProgress || IsSkipped || owner.IsNeedless;

        public void Skip() => owner.Skip();

        public void Show() => owner.Show();

        /// <summary>What the part that is still to be done costs of the price of the whole.</summary>
        public int ScalePrice(int price)
        {
            var left = maxProgress > 0 ? Math.Clamp((maxProgress - progress) / maxProgress, 0, 1) : 0;
            return Math.Max(1, (int)Math.Ceiling(left * price));
        }
    }

    /// <summary>How a reward reaches the player.</summary>
    public enum AutoCollectMode
    {
        /// <summary>He collects it in the quest's window.</summary>
        Manual,
        /// <summary>The window opens by itself when the reward is ready and there is room for it.</summary>
        AutoOpen,
        /// <summary>At once when it is ready and there is room for it.</summary>
        AutoComplete,
    }

    /// <summary>Base of the stage that waits until the player has collected the reward.</summary>
    public abstract class QuestRewardReciever : TutorialAction
    {
        [Designer] public AutoCollectMode CollectMode { get; set; }
    }
}
