using System.Runtime;

Log.Written += entry => Console.WriteLine(entry.Cause == null ? entry.Text : $"{entry.Text}\n{entry.Trace}");
try
{
    var arguments = Arguments.Read(args);
    LearnStart(arguments.Data);
    Time.Scale = arguments.TimeScale;
    // An old picture must not pass for the new one.
    if (arguments.Window.Shot is { } old)
        File.Delete(old);
    // The graphics driver takes a while to open a window. Meanwhile the game opens its storage, its content and its first scene.
    var game = Task.Run(() => Begin(arguments));
    using var window = new GameWindow(arguments.Window, () => game.GetAwaiter().GetResult());
    using var folder = game.Result.Folder;
    window.Run();
    return !game.Result.IsSound || arguments.Window.Shot is { } shot && !File.Exists(shot) ? 1 : 0;
}
catch (Exception error) when (error is WindowException or FormatException or IOException or UnauthorizedAccessException)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}

static (FolderLock? Folder, bool IsSound) Begin(Arguments arguments)
{
    var storage = Task.Run(() => Beginning.OpenStorage(arguments.Data));
    var content = ContentFiles.Shipped;
    if (storage.GetAwaiter().GetResult() is not { } folder)
    {
        // Nobody has chosen a language yet.
        const string Message = "This town is open in another window already.";
        Console.Error.WriteLine(Message);
        MistakeList.Show($"{Message}\n\nЭтот город уже открыт в другом окне.");
        return (null, false);
    }
    var mistakes = Check(content);
    if (mistakes.Count > 0)
    {
        MistakeList.Show(mistakes);
        return (folder, false);
    }
    if (Assets.Find<SceneTemplate>(arguments.Scene) == null)
        throw new FormatException($"There is no scene \"{arguments.Scene}\", but {string.Join(", ", Assets.All<SceneTemplate>().Select(scene => scene.Name))}.");
    Beginning.Start(arguments.Scene);
    if (arguments.Open != null)
        FirstWindow.Open(arguments.Open);
    return (folder, true);
}

/// <summary>The runtime remembers which methods a start needs, and makes them ready ahead of the next.</summary>
static void LearnStart(string folder)
{
    ProfileOptimization.SetProfileRoot(folder);
    ProfileOptimization.StartProfile("start");
}

static IReadOnlyList<ContentError> Check(ContentFiles content)
{
    var mistakes = new ContentCheck(Path.Combine(DataFolder.Path, "checked-content")).Open(content);
    return DataManager.Instance != null ? mistakes
        : [.. mistakes, new($"{DataManager.ManagerFilename}.json", 1, "The file that lists the game's settings is missing.")];
}
