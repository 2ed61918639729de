using System.Runtime.CompilerServices;

namespace Tervik.SDK.Tests.Players;

/// <summary>
/// A second program for tests that end one by force: started with a folder in its environment, this assembly
/// runs no tests but tells which game it found there and then saves new ones for ever.
/// </summary>
static class SavingProgram
{
    public const string Folder = "TOWN_TO_SAVE_IN";

    [ModuleInitializer]
    internal static void RunInsteadOfTests()
    {
        if (Environment.GetEnvironmentVariable(Folder) is { } folder)
            Run(folder);
    }

    static void Run(string folder)
    {
        var count = 0;
        DataFolder.Path = folder;
        Log.Written += entry => Console.Error.WriteLine(entry.Text);
        Preferences.Open(new FileStore(Path.Combine(folder, "preferences")));
        new DataManager(new ItemDatabase()).OnLoad();
        PlayerData.SerializationSubscribe(
            "count", _ => new JsonArray([.. Enumerable.Repeat(count, 1000)]), (_, saved) => count = Same(saved), callBeforeDeserialize: false);
        var player = new SceneObject("player").Add<Player>();
        for (var frame = 0; frame < 6; frame++)
            Loop.Step(0.1f);
        Console.WriteLine(player.IsNewProfile || player.level == count ? count : "The town is mixed up.");
        while (true)
        {
            player.level = ++count;
            player.Save(forced: true);
            Preferences.FlushAndWait();
            Console.WriteLine(count);
        }
    }

    static int Same(JsonArray? saved) => saved == null ? 0 : (int)saved.Select(value => value!.GetValue<long>()).Distinct().Single();
}
