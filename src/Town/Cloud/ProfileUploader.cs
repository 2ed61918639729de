using System.Globalization;

namespace Tervik.Town.Cloud;

/// <summary>Keeps a copy of the own town on the profile server, for the player's other devices and for his friends.</summary>
public static class ProfileUploader
{
    /// <summary>The ids, with blanks between them, whose copy on the server may hold more than this device.</summary>
    const string HeldKey = "cloud_hold";

    /// <summary>How far the server's idea of a moment may lie after this device's.</summary>
    static readonly TimeSpan delay = TimeSpan.FromMinutes(1);

    /// <summary>Whose town this run has uploaded last, when, and which of the towns that the device has had.</summary>
    static (string UserID, DateTime Time, int Town) latest;

    static ProfileUploader() => Statics.OnReset(() => latest = default);

    public static void Init()
    {
        if (!ServerProfilesConfig.IsProfileUploadEnabled)
            return;
        Player.OnLoadFinished += TryUploadProfile;
        Player.OnNewSession += TryUploadProfile;
        PlayerValue.OnPurchaseCompleted += (_, _, _) => TryUploadProfile(Player.Current);
    }

    public static void TryUploadProfile(Player player, bool isFirstLoad)
    {
        if (isFirstLoad)
            TryUploadProfile(player);
    }

    public static void TryUploadProfile(Player player)
    {
        if (player.IsCurrent())
            _ = UploadProfile();
    }

    /// <summary>Uploads the latest saved state of a player who is known by more than his device; false when that wasn't possible.</summary>
    public static async Task<bool> UploadProfile()
    {
        var player = Player.Current;
        var (userID, town) = (player.UserId, ProfilePreview.Adoptions);
        if (!player.Loaded || ProfilePreview.IsOn || userID == "" || userID == player.IMEI || IsHeld(userID))
            return false;
        var parameters = new MessageArgs { [StoreParamName.userID] = userID, [StoreParamName.Level] = player.level.ToString(CultureInfo.InvariantCulture) };
        var profile = await Player.LatestProfile;
        // A new player has nothing yet that could take the place of a town.
        if (profile.Count == 0 || !await ServerDataTransfer.ProfileSend(profile, userID, parameters))
            return false;
        latest = (userID, Time.LocalNow, town);
        return true;
    }

    /// <summary>Whether a town that the server got at this time came from here, and is still here.</summary>
    public static bool IsOwn(string userID, DateTime saveTime) =>
        userID == latest.UserID && latest.Town == ProfilePreview.Adoptions && saveTime <= latest.Time + delay;

    /// <summary>Leaves the copy on the server alone until the player could choose between it and this device's town, also in later runs.</summary>
    public static void Hold(string userID)
    {
        if (!IsHeld(userID))
            SetHeld([.. Held, userID]);
    }

    public static void Release(string userID)
    {
        if (IsHeld(userID))
            SetHeld(Held.Where(id => id != userID));
    }

    public static bool IsHeld(string userID) => Held.Contains(userID);

    static string[] Held => Preferences.GetText(HeldKey).Split(' ', StringSplitOptions.RemoveEmptyEntries);

    static void SetHeld(IEnumerable<string> ids)
    {
        Preferences.Set(HeldKey, string.Join(' ', ids));
        Preferences.Flush();
    }
}
