namespace Tervik.Town.Land;

/// <summary>Floats a clock over land that is being cleared, and a sign over land that waits to be opened.</summary>
public static class AreaBubbleCreator
{
    const string GroupKey = "timer";

    public static void Init()
    {
        Player.OnBeforeLoad += HideAll;
        Area.OnTimerBegin += PutTimer;
        Area.OnTimerEnd += PutFinishedIcon;
        Area.OnGlobalUnlocked += RefreshIcons;
    }

    /// <summary>The next town has land of its own.</summary>
    public static void HideAll(Player player, bool isFirstLoad)
    {
        foreach (var area in AreaManager.Instance.OrNull()?.Areas ?? [])
            RefreshIcons(area, true);
    }

    public static void RefreshIcons(Area area, bool isUnlocked)
    {
        if (isUnlocked)
            Bubbles.HideAll(area.Transform);
        else if (area.UnlockFinishTime > 0 && !area.IsClearing)
            PutFinishedIcon(area);
    }

    public static void PutTimer(Area area)
    {
        if (Bubbles.BPrefab(BubbleType.Clock) is not { } clock)
            return;
        LetAnswer(clock, area);
        Bubbles.ShowCustom(area.Transform, GroupKey, clock);
    }

    public static void PutFinishedIcon(Area area) =>
        LetAnswer(Bubbles.GetBubbleNode(area.Transform)?.GroupAdd(GroupKey, 0, true).Icon(IconManager.Get(Icons.area), BubbleType.Drop), area);

    /// <summary>It may float in front of a ruin, which would have the tap otherwise.</summary>
    static void LetAnswer(Bubble? bubble, Area area) => bubble.AddOnClick(() => AreaManager.SelectArea(area));
}
