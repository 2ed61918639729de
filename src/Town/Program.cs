using Tervik.Engine.Window;
using Tervik.SDK;
using Tervik.Town;

string? data = null;
var options = new WindowOptions { Title = "Town" };
for (var i = 0; i + 1 < args.Length; i += 2)
    switch (args[i])
    {
        case "--size" when args[i + 1].Split('x') is [var width, var height]:
            options = options with { Size = new(float.Parse(width), float.Parse(height)) };
            break;
        case "--frames":
            options = options with { Frames = int.Parse(args[i + 1]) };
            break;
        case "--shot":
            options = options with { Shot = args[i + 1] };
            break;
        case "--data":
            data = args[i + 1];
            break;
        case "--time":
            Time.Scale = float.Parse(args[i + 1], System.Globalization.CultureInfo.InvariantCulture);
            break;
        default:
            Console.Error.WriteLine($"Unknown argument: {args[i]}");
            return 2;
    }

Log.Written += entry => Console.WriteLine(entry.Text + (entry.Level == LogLevel.Error ? "\n" + entry.Trace : ""));
try
{
    Beginning.OpenStorage(data);
    var content = Task.Run(() => ContentFiles.Shipped);
    using var window = new GameWindow(options);
    Assets.Open(content.Result);
    if (Assets.LoadAll() is { Count: > 0 } mistakes)
    {
        MistakeList.Show(mistakes);
        window.Run();
        return 1;
    }
    Beginning.ListHooks();
    StartUp.Run(StartUp.BeforeFirstScene);
    FirstMeadow.Build();
    StartUp.Run(StartUp.AfterFirstScene);
    window.Run();
    return 0;
}
catch (WindowException error)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}
