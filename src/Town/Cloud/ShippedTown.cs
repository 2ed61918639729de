using System.Globalization;

namespace Tervik.Town.Cloud;

/// <summary>The town of somebody who came with the game, and who can be visited without a server.</summary>
public sealed class ShippedTown : Asset
{
    /// <summary>The id by which friends know him.</summary>
    [Designer] string owner = "";

    /// <summary>The parts of his saved game that can be seen.</summary>
    [Designer] Dictionary<string, string> profile = [];

    public int Level => int.Parse(profile["lvl"], CultureInfo.InvariantCulture);

    public static ShippedTown? Find(string userID) => Assets.All<ShippedTown>().FirstOrDefault(town => town.owner == userID);

    /// <summary>As his device would have saved it today.</summary>
    public Dictionary<string, string> ToProfile() => new(profile) { ["ver"] = $"{GameVersion.Current}" };
}
