using System.Runtime.InteropServices;

namespace Tervik.Engine.Painting;

/// <summary>
/// What the card has still to draw. It begins as soon as that is worth it, instead of when the frame is complete: where the processor draws, this lets
/// its other cores begin while one still prepares the rest.
/// </summary>
static unsafe class CardQueue
{
    /// <summary>In triangles. Less than that costs more than it gains.</summary>
    const int Worthwhile = 30_000;

    /// <summary>Elsewhere there is always a graphics card, which doesn't wait to be told.</summary>
    static readonly delegate* unmanaged<void> flush = OperatingSystem.IsLinux()
        && NativeLibrary.TryLoad("libGL.so.1", out var library) && NativeLibrary.TryGetExport(library, "glFlush", out var place)
            ? (delegate* unmanaged<void>)place
            : null;

    static int waiting;

    public static void Add(int triangles)
    {
        waiting += triangles;
        if (waiting < Worthwhile || flush == null)
            return;
        waiting = 0;
        flush();
    }
}
