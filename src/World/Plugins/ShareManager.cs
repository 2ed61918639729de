/*
 * Saves pictures as PNG files in a share folder and hands existing files to the platform's
 * sharing. SaveTexture returns the path that SocialStory or InstaBack can take later; both go
 * through Share, which raises OnShare with the name of the target.
 */
namespace Tervik.SDK.Plugins;

/// <summary>Lets the player show pictures of the game to others.</summary>
public static class ShareManager
{
    static ShareManager() => Statics.OnReset(() => OnShare = null);

    /// <summary>Something was shared, and in which way.</summary>
    public static event Action<string>? OnShare;

    static string Path => DataFolder.Path + "/share/";

    public static string FileName(string name) => Path + name + ".png";

    /// <summary>Writes the picture into the share folder; null when that fails.</summary>
    public static string? SaveTexture(string name, Texture picture)
    {
        var file = FileName(name);
        try
        {
            // Does nothing when the folder exists already.
            Directory.CreateDirectory(Path);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // With write permission the failure is unexpected and logged as an error; without it,
            // only the lack is noted.
            Complain(error, Files.HasWritePermission(Path), "Got no write permisions in directory " + Path);
            return null;
        }
        // Encoding stands outside both try blocks, so its exceptions reach the caller instead of
        // becoming null.
        var bytes = PictureFile.WritePng(picture);
        try
        {
            // Overwrites an earlier picture of the same name.
            File.WriteAllBytes(file, bytes);
            return file;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Complain(error, Files.EnoughFreeSpace(bytes.Length, file), "Not enough space in directory " + file);
            return null;
        }
    }

    public static void SocialStory(string path, string attributionLink, string appId) =>
        Share(path, "SocialStory", address => Sharing.ShareStory(address, attributionLink, appId));

    public static void InstaBack(string path, string attributionLink) =>
        Share(path, "InstaBack", address => Sharing.ShareBack(address, attributionLink));

    static void Share(string path, string target, Action<string> hand)
    {
        if (!File.Exists(path))
        {
            Log.Error(path + " does not exists");
            return;
        }
        hand(Sharing.FileAddress(path));
        // Raised after the hand-over, so a missing file or an exception there reports no share. It
        // doesn't tell whether the player finished sharing.
        OnShare?.Invoke(target);
    }

    /// <summary>What the player's device lacks is no fault of the game.</summary>
    static void Complain(Exception error, bool isFault, string lack)
    {
        if (isFault)
            Log.Error(error.Message);
        else
            Log.Info(lack);
    }
}
