namespace Tervik.Town.Recipes;

/// <summary>What a panel of recipes shows now. The panels fill in a new one whenever something has changed.</summary>
public sealed class FeedUIResult
{
    /// <summary>What is special about the icon of one product.</summary>
    public sealed class CustomSettings
    {
        public int Item { get; init; }

        /// <summary>Whether it can be used, whatever else speaks for or against it.</summary>
        public bool? IsActive { get; set; }
        public string? CustomInactiveText { get; set; }
        public bool? ShowItemCount { get; set; }

        /// <summary>The end of a countdown by the game's clock, and its length; -1 for none.</summary>
        public long Timer { get; set; } = -1;
        public int TimerLength { get; set; } = -1;
    }

    /// <summary>The basket; null for none.</summary>
    public Sprite? HarvestSprite { get; set; }
    public bool HarvestActive { get; set; } = true;
    public List<ItemCraftData>? Receipes { get; set; }
    public bool ShowRecipeItemCount { get; set; } = true;

    /// <summary>Whether recipes look like the first thing that goes into them.</summary>
    public bool ShowRecipeComponent { get; set; }
    public bool RecipesActive { get; set; } = true;

    /// <summary>The jobs for the progress window.</summary>
    public ComponentJobQueueData[]? ProgressbarTargets { get; set; }

    /// <summary>Whether the panel closes when it has nothing to offer.</summary>
    public bool AutoClose { get; set; } = true;
    public bool AutoMainTarget { get; set; } = true;

    /// <summary>Whether only the next of the locked recipes is shown.</summary>
    public bool HideHighLevelItems { get; set; } = true;
    public List<CustomSettings>? CustomSettingList { get; private set; }

    public CustomSettings? ItemFindSettings(int itemId) => CustomSettingList?.Find(settings => settings.Item == itemId);

    public CustomSettings GetSettings(int itemId)
    {
        if (ItemFindSettings(itemId) is { } known)
            return known;
        var settings = new CustomSettings { Item = itemId };
        (CustomSettingList ??= []).Add(settings);
        return settings;
    }

    public void ItemSetActive(int itemId, bool isActive) => GetSettings(itemId).IsActive = isActive;

    public void ItemSetTimer(int itemId, long end, int length) => (GetSettings(itemId).Timer, GetSettings(itemId).TimerLength) = (end, length);

    public void ItemSetInactiveText(int itemId, string text) => GetSettings(itemId).CustomInactiveText = text;

    public void ItemShowItemCount(int itemId, bool isShown) => GetSettings(itemId).ShowItemCount = isShown;
}
