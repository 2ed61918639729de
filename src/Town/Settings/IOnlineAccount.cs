namespace Tervik.Town.Settings;

/// <summary>What the settings offer of the player's life online.</summary>
public interface IOnlineAccount
{
    /// <summary>What there is to offer now.</summary>
    bool CanLogIn { get; }
    bool HasCommunity { get; }
    bool CanUpload { get; }

    bool IsLoggedIn { get; }

    /// <summary>Ends with a call of <see cref="UISettingsInterface.InitFbButton"/>.</summary>
    void LogIn();
    void LogOut();
    void OpenCommunity();
    void UploadProfile();
}
