namespace Tervik.Town.Tests.Playing;

/// <summary>How long a player was on each level, how often he clicked, and how long there was nothing to do.</summary>
public sealed class Diary
{
    readonly SortedDictionary<int, Page> pages = [];

    public IReadOnlyDictionary<int, Page> Pages => pages;

    public Page Open(int level) => pages.TryGetValue(level, out var page) ? page : pages[level] = new();

    public override string ToString()
    {
        var lines = pages.Select(page => $"{page.Key,5} {page.Value.Seconds / 60,8:0.0} {page.Value.Clicks,7} {page.Value.LongestWait,12:0} {page.Value.Restarts,9} {page.Value.Coins,6} {page.Value.Income,7} {page.Value.Lands,6}  {string.Join(", ", page.Value.Deeds.GroupBy(deed => deed).Select(deeds => $"{deeds.Count()} {deeds.Key}"))}");
        return string.Join('\n', ["level  minutes  clicks  longest wait  restarts  coins  income  lands", .. lines]);
    }

    public sealed class Page
    {
        public double Seconds { get; set; }
        public int Clicks { get; set; }

        /// <summary>In seconds.</summary>
        public double LongestWait { get; set; }
        public int Restarts { get; set; }

        /// <summary>What he had in the end, and how much land he had opened by then.</summary>
        public double Coins { get; set; }
        public int Lands { get; set; }

        /// <summary>All the coins that came in.</summary>
        public double Income { get; set; }
        public List<string> Deeds { get; } = [];
    }
}
