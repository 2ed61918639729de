namespace Tervik.Town.Achievements;

/// <summary>The book of deeds: rewards that wait come first.</summary>
public sealed class UIAchievementInterface : WindowBase
{
    [Designer] Button closeButton = null!;

    /// <summary>How many steps are done, of all there are.</summary>
    [Designer] Text doneCount = null!;

    /// <summary>Its rows are <see cref="AchievementLine"/>s.</summary>
    [Designer] PooledScrollPanel achievementsPool = null!;

    static UIAchievementInterface() => Statics.OnReset(() => instance = null);

    public static UIAchievementInterface? instance { get; private set; }

    public PooledScrollPanel Rows => achievementsPool;

    /// <summary>The rows in sight.</summary>
    public List<AchievementLine> allAchievments { get; } = [];

    public override void Initialize()
    {
        base.Initialize();
        instance = this;
        closeButton.Clicked.Raised += Close;
        achievementsPool.OnItemShow += row => allAchievments.AddOnce((AchievementLine)row);
        achievementsPool.OnItemHide += row => allAchievments.Remove((AchievementLine)row);
    }

    public void ShowAll()
    {
        var all = AchievementManager.Instance!.Achivements;
        List<AchievementLine.Info> sortedList = all.ConvertAll(achievement => new AchievementLine.Info(achievement, ShowAll));
        sortedList.Sort((x, y) => Achievement.compare(x.Achievement, y.Achievement));
        achievementsPool.Set(sortedList, true);
        doneCount.Value = $"{all.Sum(one => one.RewardDone ? one.levels.Count : one.level)}/{all.Sum(one => one.levels.Count)}";
    }

    /// <summary>The row of an achievement, if it is in sight.</summary>
    /// <param name="autoScroll">Whether the list may move to bring it there.</param>
    public AchievementLine? GetLine(Achievement achievement, bool autoScroll)
    {
        if (Find() is { } shown)
            return shown;
        if (!autoScroll)
            return null;
        achievementsPool.ScrollTo<AchievementLine.Info>(data => data.Achievement == achievement);
        return Find();

        AchievementLine? Find() => allAchievments.Find(line => (line.Data as AchievementLine.Info)?.Achievement == achievement);
    }

    protected override bool TryOpen() => AchievementManager.Instance is { } book && SoaringText.RequireLevel(book.appearLevel);

    protected override void OnOpen()
    {
        base.OnOpen();
        ShowAll();
    }
}
