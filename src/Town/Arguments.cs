using System.Globalization;

namespace Tervik.Town;

/// <summary>What the player wrote after the program's name.</summary>
sealed record Arguments
{
    const string Known = "--size 1920x1080, --data FOLDER, --scene NAME, --open WINDOW, --time 2, --frames 60 and --shot FILE.png";

    /// <summary>What no graphics card draws, no frame keeps up with, and nobody waits for.</summary>
    const int LargestSize = 16384, FastestTime = 100, MostFrames = 1_000_000;

    /// <summary>In the colour of the sky on the loading screen.</summary>
    public WindowOptions Window { get; private init; } = new() { Title = "Town", Background = Color.Parse("#8FD3E8") };

    /// <summary>Where the game is kept.</summary>
    public string Data { get; private init; } = DataFolder.Usual("Town");
    public string Scene { get; private init; } = Beginning.FirstScene;

    /// <summary>The page of the gallery whose window to begin with.</summary>
    public string? Open { get; private init; }
    public float TimeScale { get; private init; } = 1;

    /// <summary>Throws a <see cref="FormatException"/> that tells what can't be understood.</summary>
    public static Arguments Read(string[] args)
    {
        var read = new Arguments();
        for (var i = 0; i < args.Length; i += 2)
            read = i + 1 < args.Length ? read.With(args[i], args[i + 1]) : throw new FormatException($"The game takes {Known}.");
        return read;
    }

    Arguments With(string name, string value) => name switch
    {
        _ when value == "" => throw new FormatException($"What shall \"{name}\" be? The game takes {Known}."),
        "--size" when value.Split('x') is [var width, var height] => this with { Window = Window with { Size = new(Number(width, 1, LargestSize), Number(height, 1, LargestSize)) } },
        "--frames" => this with { Window = Window with { Frames = (int)Number(value, 0, MostFrames) } },
        "--shot" => this with { Window = Window with { Shot = value } },
        "--data" => this with { Data = value },
        "--scene" => this with { Scene = value },
        "--open" => this with { Open = value },
        "--time" => this with { TimeScale = Number(value, 0, FastestTime) },
        _ => throw new FormatException($"\"{name} {value}\" makes no sense. The game takes {Known}."),
    };

    static float Number(string text, float least, float most) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out var number) && number >= least && number <= most
            ? number
            : throw new FormatException($"\"{text}\" is no number from {least} to {most}.");
}
