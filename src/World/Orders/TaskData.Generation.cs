namespace Tervik.SDK.Quests;

partial class TaskData
{
    public QuestInfo? Generate(params Expression.Arg[]? customArguments) => Generate(null, false, customArguments);

    /// <summary>An order for this item alone; null when the generator can't ask for it.</summary>
    public QuestInfo? Generate(ItemData? targetItem, params Expression.Arg[]? customArguments) => Generate(targetItem, false, customArguments);

    /// <param name="separateTasks">Whether the rewards tell what each line is worth, with a null between them.</param>
    public QuestInfo? Generate(ItemData? targetItem, bool separateTasks, params Expression.Arg[]? customArguments)
    {
        if (Make(targetItem, separateTasks, customArguments) is not { } made)
            return null;
        var order = NewOrder(made.Tasks, []);
        for (var i = 0; i < made.Rewards.Count; i++)
        {
            if (i > 0)
                order.Rewards.Add(null);
            order.Rewards.AddRange(made.Rewards[i]);
        }
        return order;
    }

    /// <summary>An order for each line that an order would have.</summary>
    public List<QuestInfo> GenerateMulti(ItemData? targetItem, params Expression.Arg[]? customArguments) =>
        Make(targetItem, true, customArguments) is not { } made ? []
        : [.. made.Tasks.Zip(made.Rewards, (task, rewards) => NewOrder([task], [.. rewards]))];

    QuestInfo NewOrder(List<QuestTask> tasks, List<QuestReward?> rewards) =>
        new() { Owner = this, State = QuestState.Active, Tasks = tasks, Rewards = rewards };

    /// <summary>The lines and their rewards: for each line its own, or a single list for all.</summary>
    (List<QuestTask> Tasks, List<List<QuestReward>> Rewards)? Make(ItemData? targetItem, bool separateTasks, Expression.Arg[]? customArguments)
    {
        var draft = new Draft(this, customArguments ?? []);
        if (!draft.Request(targetItem))
            return null;
        // The lines come in any order, each with its reward.
        draft.Lines.Shuffle();
        var tasks = draft.Lines.ConvertAll(line => new QuestTask(line.Item));
        return (tasks, separateTasks ? draft.Lines.ConvertAll(line => draft.Reward([line])) : [draft.Reward(draft.Lines)]);
    }

    /// <summary>A line of an order in the making.</summary>
    sealed class TempItem(WeightedItem source, TaskDatabase.CategorySettings settings)
    {
        public WeightedItem Source => source;
        public float Size => source.SourceList.Size;
        public Item Item { get; } = new(source.Item, 1);

        /// <summary>The price of one when it is asked for.</summary>
        public double CalculatedPriceTask { get; } = PriceOf(source.Item, settings.TaskPositionPrice);

        /// <summary>The price of one when it is paid.</summary>
        public double CalculatedPriceReward { get; } = PriceOf(source.Item, settings.RewardPositionPrice);

        static double PriceOf(ItemData item, Expression formula) =>
            formula.IsDefined() ? (float)Calculate(formula, GetItemInfo(item)) : item.BasicPrice;
    }

    /// <summary>One order in the making.</summary>
    sealed class Draft
    {
        /// <summary>A count that differs from the expected one by more than this changes what is left for the others.</summary>
        const double Tolerance = 0.2;

        readonly TaskData generator;
        readonly TaskDatabase.CategorySettings settings;
        readonly Expression.Arg[] arguments;
        readonly double price;

        public Draft(TaskData generator, Expression.Arg[] customArguments)
        {
            (this.generator, settings) = (generator, generator.Settings);
            arguments = [.. generator.Arguments, .. customArguments, new("R", Chance.Value), new("L", ReferenceLevel)];
            price = settings.TaskPrice.Evaluate(arguments);
        }

        public List<TempItem> Lines { get; private set; } = [];

        /// <summary>Chooses what the order asks for. False when it can't be the wanted item.</summary>
        public bool Request(ItemData? targetItem)
        {
            var list = generator.RequestList.ParseList(settings.TaskWeightFormula, arguments);
            var size = 0f;
            if (targetItem == null)
                Lines = Draw(list, settings.TaskSize, settings.TaskPositionsMax, out size);
            else if (WeightedList.Find(list, targetItem) is { } entry)
            {
                Lines = [new(entry, settings)];
                size = Lines[0].Size;
            }
            else
                return false;
            Count(size);
            return true;
        }

        public List<QuestReward> Reward(List<TempItem> lines)
        {
            var rewards = new List<QuestReward>();
            var coins = 0.0;
            foreach (var currency in settings.CurrencyRewards)
            {
                var sum = Math.Round(Finite(lines.Sum(line => CalculateForItem(currency.PriceFormula, line.Item, line.Source, arguments)), 0));
                if (currency.Type == Item.Coin)
                    coins = sum;
                if (sum > 0)
                    rewards.Add(new(currency.Type, sum, currency.Visibility));
            }
            if (Chance.Value <= (float)settings.ItemDropProbability.Evaluate([arguments, [new("P", coins), new("PF", price)]]))
                rewards.AddRange(DrawRewards());
            return rewards;
        }

        IEnumerable<QuestReward> DrawRewards()
        {
            var list = generator.RewardList.ParseList(settings.RewardWeightFormula, arguments);
            var lines = Draw(list, settings.RewardSize, settings.RewardPositionsMax, out var size);
            return lines.Select(line => new QuestReward(
                line.Source.Item, Math.Round(CountOf(settings.RewardItemCount, line, size, line.CalculatedPriceReward)), line.Source.SourceList.Visibility));
        }

        /// <summary>Draws until there are enough lines or nothing is left. What is too large is drawn in vain.</summary>
        List<TempItem> Draw(WeightedList.ParsedList list, Expression sizeFormula, Expression limitFormula, out float size)
        {
            var (budget, limit) = ((float)sizeFormula.Evaluate(arguments), MathF.Round((float)limitFormula.Evaluate(arguments)));
            var lines = new List<TempItem>();
            size = 0;
            while (lines.Count < limit && WeightedList.FindRandom(list) is { } drawn)
            {
                list.Use(drawn);
                if (size + drawn.SourceList.Size > budget)
                    continue;
                lines.Add(new(drawn, settings));
                size += drawn.SourceList.Size;
            }
            return lines;
        }

        /// <summary>Shares the price among the lines by their sizes. What one line has too much or too little, the others make up for.</summary>
        void Count(float size)
        {
            for (var i = 0; i < Lines.Count; i++)
            {
                var line = Lines[i];
                var expected = Math.Round(Math.Max(1, Finite(price * line.Size / (line.CalculatedPriceTask * size), 1)));
                CountTask(line, size);
                if (Math.Abs(line.Item.Count - expected) <= Tolerance)
                    continue;
                size += line.Size * (float)((line.Item.Count - expected) / expected);
                for (var j = i - 1; j >= 0; j--)
                    CountTask(Lines[j], size);
            }
            foreach (var line in Lines)
                line.Item.Count = Math.Round(line.Item.Count);
        }

        void CountTask(TempItem line, float size) =>
            line.Item.Count = CountOf(settings.TaskItemCount, line, size, line.CalculatedPriceTask);

        double CountOf(Expression formula, TempItem line, float size, double onePrice) => Math.Max(1, Finite(CalculateForItem(
            formula, line.Source.Item, line.Source, arguments,
            [new("PF", price), new("S", line.Size), new("SF", size), new("P", onePrice), new("r", Chance.Value)]), 1));

        /// <summary>What costs nothing would be asked for without end.</summary>
        static double Finite(double value, double otherwise) => double.IsFinite(value) ? value : otherwise;
    }
}
