/*
 * Forwards what the settings ask or order to SocialManager, ServerConfig and ProfileUploader; it
 * holds no state, so each property is worked out anew at every read.
 */
namespace Tervik.Town.Friends;

/// <summary>The player's account in his social network, and his town on the profile server, for the settings.</summary>
sealed class OnlineAccount : IOnlineAccount
{
    const float ReadingTime = 2;

    public bool CanLogIn => SocialManager.Network != null;
    public bool IsLoggedIn => SocialManager.socialLoggedIn;
    public bool HasCommunity => ServerConfig.FormumURL != "";
    /// <summary>
    /// An id that still equals the IMEI rules out the upload, even with a server set and uploads
    /// enabled.
    /// </summary>
    public bool CanUpload => ServerProfilesConfig.ProfileURL != "" && ServerProfilesConfig.IsProfileUploadEnabled && Player.Current.UserId != Player.Current.IMEI;

    public void LogIn() => SocialManager.SocialLogin(() => UISettingsInterface.instance?.InitFbButton());
    public void LogOut() => SocialManager.SocialLogout();
    public void OpenCommunity() => SocialManager.OpenGroupSocialApp();

    public async void UploadProfile()
    {
        Player.Current.Save(forced: false);
        SoaringText.Show(Language.Get(await ProfileUploader.UploadProfile() ? "cloud_saved" : "cloud_not_saved"), ReadingTime);
        // Runs after a failed upload too, but not before the answer is in.
        ProfileLoader.Instance?.AskIfHeld();
    }
}
