namespace Tervik.World.Advertising;

/// <summary>Lets offers of videos count as watched until the script ends.</summary>
[StageName("Misc/SkipAds")]
public sealed class TutorialActionSkipAds : TutorialAction
{
    /// <summary>The scripts that allow it, and for which tag; "" stands for every one.</summary>
    static readonly Dictionary<ITutorialStageController, string> users = [];

    /// <summary>False takes back what the script has allowed.</summary>
    [Designer] bool IsSkipped = true;
    [Designer] string AllowedTag = "";

    static TutorialActionSkipAds() => Statics.OnReset(users.Clear);

    public static void Allow(ITutorialStageController ctrl, string tag)
    {
        if (!users.TryAdd(ctrl, tag))
            return;
        if (users.Count == 1)
            AdsTervik.AllowSkipVideos += SkipIt;
        ctrl.OnStopEvent += OnRootComplete;
    }

    public static void Disallow(ITutorialStageController ctrl)
    {
        if (!users.Remove(ctrl))
            return;
        if (users.Count == 0)
            AdsTervik.AllowSkipVideos -= SkipIt;
        ctrl.OnStopEvent -= OnRootComplete;
    }

    protected override void Begin()
    {
        if (IsSkipped)
            Allow(Root, AllowedTag);
        else
            Disallow(Root);
        Complete();
    }

    protected override string Autoname() =>
        $"{base.Autoname()}: {(!IsSkipped ? "Disable" : AllowedTag != "" ? AllowedTag : "Any")}";

    static void OnRootComplete(ITutorialStageController ctrl) => Disallow(ctrl);

    static void SkipIt(ref bool isAllowed, string actionID)
    {
        foreach (var tag in users.Values)
            isAllowed |= tag == "" || tag == actionID;
    }
}
