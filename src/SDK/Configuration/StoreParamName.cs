namespace Tervik.SDK.Configuration;

/// <summary>The parameters of a request to the profile server. Their order is that of the signature.</summary>
public enum StoreParamName : byte
{
    NONE, userID, MODE, FOLDER, Bundle, Platform, AppVersion, URL, Level, EntityID, FriendID, Data,
}
