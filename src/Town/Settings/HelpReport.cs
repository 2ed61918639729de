namespace Tervik.Town.Settings;

/// <summary>A mail to the makers of the game with everything that helps them to find a fault.</summary>
public static class HelpReport
{
    const string SavedGame = "data_0";

    /// <param name="withProfile">Whether the saved game is a part of it.</param>
    public static string LinkOf(string additionalInfo, bool withProfile)
    {
        var subject = $"{(additionalInfo == "" ? "Game data from" : "Issue report from")} {Player.Current.UserId}";
        return $"mailto:{ServerConfig.HelpEmail}?subject={StringUtils.EscapeURL(subject)}&body={StringUtils.EscapeURL(BodyOf(additionalInfo, withProfile))}";
    }

    static string BodyOf(string additionalInfo, bool withProfile)
    {
        var lines = new List<string>();
        if (additionalInfo != "")
            lines.AddRange([additionalInfo, ""]);
        if (!string.IsNullOrEmpty(Player.Current.LastLoadError))
            lines.AddRange(["Last Load Error:", Player.Current.LastLoadError]);
        if (Player.GetSaveBlockerList() is { Length: > 0 } blockers)
            lines.Add(blockers);
        lines.AddRange([CurrentBundle.fullInfo, UISettingsInterface.PlayerValueString, "", withProfile ? Preferences.GetText(SavedGame) : ""]);
        return string.Join("\r\n", lines);
    }
}
