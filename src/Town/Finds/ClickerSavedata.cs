namespace Tervik.Town.Finds;

/// <summary>Remembers how many of each group the player has taken, and lets them grow back.</summary>
public sealed class ClickerSavedata : PlayerStored<ClickerSavedata>
{
    sealed class ClickInfo(ClickerGroup group, int clicks)
    {
        public ClickerGroup Group => group;
        public int Clicks { get; set; } = clicks;

        /// <summary>When the next one grows back, in seconds of this run.</summary>
        public float NextDecrease { get; set; } = (float)Time.Now + RestoreTime(group);
    }

    public const string NameShort = "cms";
    public const string NameFull = "Clickers";

    const float CheckInterval = 60;

    readonly List<ClickInfo> clicksList = [];
    float lastCheck;

    public void AddClick(ClickerGroup? group)
    {
        if (group == null)
            return;
        if (Find(group) is { } known)
            known.Clicks++;
        else
            clicksList.Add(new(group, 1));
    }

    public int GetClicks(ClickerGroup group) => Find(group)?.Clicks ?? 0;

    /// <summary>When the next one of a group appears, to the full minute; -1 when none is missing.</summary>
    public float GetNextTimeAppear(ClickerGroup group) =>
        Find(group) is { } known ? MathF.Ceiling(known.NextDecrease / CheckInterval) * CheckInterval : -1;

    public void Clear() => clicksList.Clear();

    public override JsonObject Serialize()
    {
        var data = new JsonObject { ["t"] = Time.LocalNow.ToBinary() };
        if (Player.IsDateChangedNow)
        {
            Clear();
            ClickerManager.Instance?.Activate();
        }
        if (clicksList.Count > 0)
            data["c"] = new JsonArray([.. clicksList.Select(known => new JsonObject { ["i"] = known.Group.Index, ["c"] = known.Clicks })]);
        return data;
    }

    public override void BeforeDeserialize(JsonObject? data) => Clear();

    public override void Deserialize(JsonObject? data)
    {
        Clear();
        if (Player.IsDateChanged)
            return;
        var minutes = (int)Math.Max(0, (Time.LocalNow - Player.LastSave).TotalMinutes);
        foreach (var saved in data.Get<JsonArray>("c") ?? [])
            if (saved is JsonObject entry && ClickerManager.Instance?.FindGroup<ClickerGroup>(entry.Get("i", -1)) is { RestoreSpeed.Value: > 0 } group)
                Restore(group, entry.Get("c", 0) - Math.Max(1, minutes / group.RestoreSpeed.Value));
    }

    protected override void OnFrame()
    {
        if (Time.Now - lastCheck < CheckInterval || !Player.IsCurrent())
            return;
        lastCheck = (float)Time.Now;
        for (var i = clicksList.Count - 1; i >= 0; i--)
            GrowBack(clicksList[i]);
    }

    /// <summary>In seconds. Below 0 nothing grows back before the next day or level.</summary>
    static float RestoreTime(ClickerGroup group) => group.RestoreSpeed.Value * 60;

    /// <summary>An area with room left asks in every frame, so this leaves no garbage.</summary>
    ClickInfo? Find(ClickerGroup group)
    {
        foreach (var known in clicksList)
            if (known.Group == group)
                return known;
        return null;
    }

    void Restore(ClickerGroup group, int clicks)
    {
        if (clicks > 0)
            clicksList.Add(new(group, clicks));
    }

    void GrowBack(ClickInfo known)
    {
        var (time, before) = (RestoreTime(known.Group), known.Clicks);
        for (; time > 0 && known.Clicks > 0 && Time.Now >= known.NextDecrease; known.NextDecrease += time)
            known.Clicks--;
        if (known.Clicks == before)
            return;
        if (known.Clicks == 0)
            clicksList.Remove(known);
        ClickerManager.Instance?.ActivateAuto(known.Group);
    }
}
