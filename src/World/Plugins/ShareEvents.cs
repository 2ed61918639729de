namespace Tervik.SDK.Plugins;

/// <summary>Reports what players share.</summary>
public static class ShareEvents
{
    /// <summary>Runs once after the first scene has loaded.</summary>
    public static void SubscribeEvents() => ShareManager.OnShare += target => Statistics.SetEvent(StatEvent.SHARE, target);
}
