namespace Tervik.Town.Recipes;

/// <summary>Chooses the icon of a recipe in the open strip, or its first icon.</summary>
[StageName("Targets/UISelectReceipe")]
public sealed class TutorialActionSelectReceipe : TutorialActionAtOnce
{
    /// <summary>The product.</summary>
    [Designer] public ItemData? Data { get; set; }

    protected override void Act()
    {
        UITargets.Clear();
        if (UIFeedBase.GetItemObject(Data, true) is { } icon)
            UITargets.Add(icon);
        else
            Warn($"No recepie for item {Data?.Name} found! Abort!");
        GameCamera.UpdateRestrictions(TargetsKey);
    }
}
