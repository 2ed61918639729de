namespace Tervik.SDK.Configuration;

/// <summary>The stores and systems for which the game is built.</summary>
public enum PlatformType
{
    NONE, ANDROID, AMAZON, CLOUDMOO, SAMSUNG, XIAOMI, UDP, MAC, IOS, WIN, TIZEN, WEB, FAKE,
    BAZAAR = 25, HUAWEI,
}
