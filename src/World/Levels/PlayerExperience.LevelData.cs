using System.Globalization;

namespace Tervik.SDK;

partial class PlayerExperience
{
    /// <summary>How a level-up shows one of its gifts.</summary>
    public enum RewardType { Main, Secondary, Hidden, Highlight }

    /// <summary>The rules from one level on, up to the next block. In formulas L is the level and LL how far it lies above the first.</summary>
    public sealed class LevelData
    {
        [Designer] Expression experienceExpression = new("L * 100");

        [Designer] public int Level { get; private set; }
        [Designer] public List<RewardDynamic> RewardDynamicList { get; private set; } = [];
        [Designer] public Condition[] Conditions { get; private set; } = [];

        /// <summary>Those of the level for which this copy was made.</summary>
        public Expression.Arg[] Arguments { get; private set; } = [];

        /// <summary>What it takes to leave the level.</summary>
        public double Experience
        {
            get => experienceExpression.Evaluate(Arguments);
            set => experienceExpression.Formula = Math.Truncate(value).ToString(CultureInfo.InvariantCulture);
        }

        /// <summary>What the player gets for leaving the level.</summary>
        public Reward[] Rewards => [.. RewardDynamicList.Select(reward => reward.AsReward(Arguments))];

        /// <summary>A copy of its own for each question, because an answer may lead to questions about other levels.</summary>
        internal LevelData At(int level)
        {
            var copy = (LevelData)MemberwiseClone();
            copy.Arguments = GetExpressionArguments(level, Level);
            return copy;
        }
    }

    /// <summary>A gift for reaching a level.</summary>
    public sealed class Reward : Item
    {
        public Reward() { }

        public Reward(Item source) : base(source) => RewardType = (source as Reward)?.RewardType ?? default;

        public Reward(JsonObject data) : base(data) { }

        public Reward(int id, double count) : base(id, count) { }

        public Reward(ItemData data, double count) : base(data, count) { }

        [Designer] public RewardType RewardType { get; set; }

        public override void CopyFrom(IItem source)
        {
            base.CopyFrom(source);
            if (source is Reward reward)
                RewardType = reward.RewardType;
        }
    }

    /// <summary>A gift whose number grows with the level.</summary>
    public sealed class RewardDynamic : ItemDynamic
    {
        public RewardDynamic() { }

        public RewardDynamic(ItemDynamic source) : base(source) => RewardType = (source as RewardDynamic)?.RewardType ?? default;

        public RewardDynamic(int id, double count) : base(id, count) { }

        public RewardDynamic(ItemData data, string formula) : base(data, formula) { }

        [Designer] public RewardType RewardType { get; set; }

        public Reward AsReward(Expression.Arg[]? arguments) => new(id, GetCount(arguments)) { RewardType = RewardType };
    }

    /// <summary>Something that a level asks for besides experience.</summary>
    public abstract class Condition
    {
        [Designer] Expression required = new("1");
        Expression.Arg[] arguments = [];
        bool isInitialized;

        public event Action<Condition>? OnUpdate;

        public double Required => required.Evaluate(GetArguments());

        public double Progress
        {
            get;
            protected set
            {
                field = value;
                OnUpdate.Execute(this);
            }
        }

        public bool IsReady => Progress >= Required;

        public override string ToString() => GetType().Name;

        public virtual Expression.Arg[] GetArguments() => arguments;

        public virtual string GetHint(params string[] values) => Language.Get($"{GetType().Name}_info", values);

        /// <summary>How the player can get on with it.</summary>
        public abstract List<Hint> GetHelp();

        public void Init(Expression.Arg[] levelArguments)
        {
            Deinit();
            (isInitialized, arguments) = (true, levelArguments);
            Begin();
        }

        public void Deinit()
        {
            if (!isInitialized)
                return;
            isInitialized = false;
            End();
        }

        /// <summary>Starts to watch the game.</summary>
        protected abstract void Begin();

        protected abstract void End();
    }

    /// <summary>A thing that the player could do, and how to show him where.</summary>
    public sealed record Hint(Sprite? Icon, string Description, Action Show);
}
