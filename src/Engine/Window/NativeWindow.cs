using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Tervik.Engine.Window;

/// <summary>Opens the system's window. When that fails raylib would go on and crash, so the program ends with a message as soon as raylib complains.</summary>
static unsafe class NativeWindow
{
    const ConfigFlags Flags = ConfigFlags.Msaa4xHint | ConfigFlags.HighDpiWindow | ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint;

    /// <summary>No window at all, or no OpenGL, not its version, not its pixels.</summary>
    static readonly string[] failures = ["Failed to initialize", "Error: 65542", "Error: 65543", "Error: 65545"];

    public static void Open(WindowOptions options)
    {
        Raylib.SetTraceLogCallback(&Listen);
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetConfigFlags(Flags);
        Raylib.InitWindow((int)options.Size.X, (int)options.Size.Y, options.Title);
        Raylib.SetTraceLogLevel(TraceLogLevel.None);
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
