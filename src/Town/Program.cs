Log.Written += entry => Console.WriteLine(entry.Cause == null ? entry.Text : $"{entry.Text}\n{entry.Trace}");
try
{
    var arguments = Arguments.Read(args);
    Time.Scale = arguments.TimeScale;
    // An old picture must not pass for the new one.
    if (arguments.Window.Shot is { } old)
        File.Delete(old);
    // The player sees the window at once; storage and content open behind it.
    var storage = Task.Run(() => Beginning.OpenStorage(arguments.Data));
    using var begin = new CancellationTokenSource();
    var check = Task.Run(() => Check(ContentFiles.Shipped, storage, begin.Token));
    using var window = new GameWindow(arguments.Window);
    begin.Cancel();
    using var folder = storage.GetAwaiter().GetResult();
    if (folder == null)
        return SayThatItIsOpen(window);
    var mistakes = check.GetAwaiter().GetResult();
    if (mistakes.Count > 0)
        MistakeList.Show(mistakes);
    else if (Assets.Find<SceneTemplate>(arguments.Scene) == null)
        throw new FormatException($"There is no scene \"{arguments.Scene}\", but {string.Join(", ", Assets.All<SceneTemplate>().Select(scene => scene.Name))}.");
    else
    {
        Beginning.Start(arguments.Scene);
        if (arguments.Open != null)
            FirstWindow.Open(arguments.Open);
    }
    window.Run();
    return mistakes.Count > 0 || arguments.Window.Shot is { } shot && !File.Exists(shot) ? 1 : 0;
}
catch (Exception error) when (error is WindowException or FormatException or IOException or UnauthorizedAccessException)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}

// Nobody has chosen a language yet.
static int SayThatItIsOpen(GameWindow window)
{
    const string Message = "This town is open in another window already.";
    Console.Error.WriteLine(Message);
    MistakeList.Show($"{Message}\n\nЭтот город уже открыт в другом окне.");
    window.Run();
    return 1;
}

static IReadOnlyList<ContentError> Check(ContentFiles content, Task storage, CancellationToken begin)
{
    // It knows what was checked before.
    storage.Wait();
    var mistakes = new ContentCheck(Path.Combine(DataFolder.Path, "checked-content")).Open(content);
    if (DataManager.Instance == null)
        return [.. mistakes, new($"{DataManager.ManagerFilename}.json", 1, "The file that lists the game's settings is missing.")];
    Assets.Prepare(begin);
    return mistakes;
}
