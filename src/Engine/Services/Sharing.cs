namespace Tervik.Engine.Services;

/// <summary>Hands pictures to other programs. On the desktop the player does that himself: the folder with the picture opens.</summary>
public static class Sharing
{
    /// <summary>The address by which other programs may read a file of the game.</summary>
    public static string FileAddress(string path) => new Uri(Path.GetFullPath(path)).AbsoluteUri;

    /// <param name="address">Where the picture lies.</param>
    /// <param name="link">The page to which it leads.</param>
    /// <param name="appId">The game's id in the social network.</param>
    public static void ShareStory(string address, string link, string appId) => Show(address);

    public static void ShareBack(string address, string link) => Show(address);

    static void Show(string address) => App.OpenFolder(Path.GetDirectoryName(new Uri(address).LocalPath)!);
}
