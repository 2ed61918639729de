using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Tervik.Engine.Window;

/// <summary>Opens the system's window. When that fails raylib would go on and crash, so the program ends with a message as soon as raylib complains.</summary>
static unsafe class NativeWindow
{
    /// <summary>It is hidden until it has a colour.</summary>
    const ConfigFlags Flags = ConfigFlags.HiddenWindow | ConfigFlags.Msaa4xHint | ConfigFlags.HighDpiWindow | ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint;

    /// <summary>No window at all, or no OpenGL, not its version, not its pixels.</summary>
    static readonly string[] failures = ["Failed to initialize", "Error: 65542", "Error: 65543", "Error: 65545"];

    public static void Open(WindowOptions options)
    {
        Raylib.SetTraceLogCallback(&Listen);
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetConfigFlags(Flags);
        Raylib.InitWindow((int)options.Size.X, (int)options.Size.Y, options.Title);
        Raylib.SetTraceLogLevel(TraceLogLevel.None);
        Raylib.ClearWindowState(ConfigFlags.HiddenWindow);
        Fill(options.Background);
    }

    static void Fill(Geometry.Color color)
    {
        Rlgl.ClearColor((byte)(color.R * 255), (byte)(color.G * 255), (byte)(color.B * 255), 255);
        Rlgl.ClearScreenBuffers();
        Raylib.SwapScreenBuffer();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Listen(int level, sbyte* message, sbyte* values)
    {
        var text = Logging.GetLogMessage((nint)message, (nint)values);
        if (!failures.Any(text.Contains))
            return;
        Console.Error.WriteLine(OperatingSystem.IsLinux() && string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY"))
            ? "The game needs a display: DISPLAY is not set."
            : "The game can't open its window. It needs a display and a graphics driver with OpenGL 3.3.");
        Environment.Exit(1);
    }
}
