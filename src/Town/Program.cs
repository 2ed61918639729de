using Tervik.Engine.Window;
using Tervik.Town;

Log.Written += entry => Console.WriteLine(entry.Text + (entry.Level == LogLevel.Error ? "\n" + entry.Trace : ""));
try
{
    var arguments = Arguments.Read(args);
    Beginning.OpenStorage(arguments.Data);
    Time.Scale = arguments.TimeScale;
    var content = Task.Run(() => ContentFiles.Shipped);
    using var window = new GameWindow(arguments.Window);
    Assets.Open(content.Result);
    var mistakes = Assets.LoadAll();
    if (mistakes.Count > 0)
        MistakeList.Show(mistakes);
    else
        Beginning.Start(arguments.Scene);
    window.Run();
    return mistakes.Count > 0 ? 1 : 0;
}
catch (Exception error) when (error is WindowException or FormatException)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}
