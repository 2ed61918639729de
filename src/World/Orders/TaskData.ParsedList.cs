namespace Tervik.SDK.Quests;

partial class TaskData
{
    partial class WeightedList
    {
        /// <summary>How many lines of an order may ask for items with some tags.</summary>
        public sealed class Limitation : TagChoice
        {
            [Designer] public ExpressionSavedArgs MaxCount { get; private set; } = new("1");

            public List<ItemData> GetItems() => TaggedItems;
        }

        /// <summary>What is left of a limitation while an order is made.</summary>
        public sealed class LimitationParsed(Limitation owner)
        {
            public Limitation Owner => owner;
            public List<ItemData> Items { get; } = owner.GetItems();
            public double MaxCount { get; set; } = owner.MaxCount.Evaluate(new Expression.Arg("L", ReferenceLevel));
        }

        /// <summary>Single items with their weights end to end.</summary>
        public sealed class ParsedList(List<WeightedItem> list, double maxWeight, List<LimitationParsed> limitations)
        {
            public List<WeightedItem> List => list;

            /// <summary>The sum of all weights.</summary>
            public double MaxWeight => maxWeight;
            public List<LimitationParsed> Limitations => limitations;

            public ParsedList Copy() => new(list.ConvertAll(entry => entry.Copy()), maxWeight, limitations.ConvertAll(limitation => new LimitationParsed(limitation.Owner)));

            /// <summary>Takes note of a drawn entry: it goes, with all that may no longer be drawn.</summary>
            public void Use(WeightedItem picked)
            {
                foreach (var limitation in limitations)
                    if (limitation.Items.Contains(picked.Item))
                        limitation.MaxCount--;
                var exhausted = limitations.FindAll(limitation => limitation.MaxCount <= 0);
                foreach (var entry in list)
                    if (entry.SourceList == picked.SourceList)
                        entry.MaxCount--;
                list.RemoveAll(entry => entry == picked && !picked.SourceList.AllowDuplicates || entry.MaxCount < 1 || exhausted.Exists(limitation => limitation.Items.Contains(entry.Item)));
                limitations.RemoveAll(exhausted.Contains);
                maxWeight = 0;
                foreach (var entry in list)
                {
                    entry.WeightLeft = maxWeight;
                    entry.WeightRight = maxWeight += entry.Weight;
                }
            }
        }
    }
}
