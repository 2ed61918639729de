Log.Written += entry => Console.WriteLine(entry.Cause == null ? entry.Text : $"{entry.Text}\n{entry.Trace}");
try
{
    var arguments = Arguments.Read(args);
    // Content is read and checked while storage and window open.
    var texts = Task.Run(() => ContentFiles.Shipped);
    using var folder = Beginning.OpenStorage(arguments.Data);
    if (folder == null)
        return SayThatItIsOpen(arguments.Window);
    Time.Scale = arguments.TimeScale;
    // An old picture must not pass for the new one.
    if (arguments.Window.Shot is { } old)
        File.Delete(old);
    var check = Task.Run(() => Check(texts));
    using var window = new GameWindow(arguments.Window);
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
static int SayThatItIsOpen(WindowOptions options)
{
    const string Message = "This town is open in another window already.";
    Console.Error.WriteLine(Message);
    using var window = new GameWindow(options with { Size = new(720, 240) });
    MistakeList.Show($"{Message}\n\nЭтот город уже открыт в другом окне.");
    window.Run();
    return 1;
}

static IReadOnlyList<ContentError> Check(Task<ContentFiles> texts)
{
    Assets.Open(texts.GetAwaiter().GetResult());
    var mistakes = Assets.LoadAll();
    return DataManager.Instance == null
        ? [.. mistakes, new($"{DataManager.ManagerFilename}.json", 1, "The file that lists the game's settings is missing.")]
        : mistakes;
}
