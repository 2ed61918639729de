namespace Tervik.Engine.Storage;

/// <summary>
/// Keeps the data folder to one running game, so that two never save over each other. The system lets go of it when the program ends, however it ends.
/// </summary>
public sealed class FolderLock : IDisposable
{
    readonly FileStream? held;

    FolderLock(FileStream? held) => this.held = held;

    /// <summary>Whether the folder can be written to.</summary>
    public bool IsWritable => held != null;

    /// <summary>Waits a little for a game that is just ending. Null while another one goes on. A folder that can't be written to needs no lock.</summary>
    public static FolderLock? Take(string folder, TimeSpan patience)
    {
        var end = Environment.TickCount64 + (long)patience.TotalMilliseconds;
        while (true)
            try
            {
                Directory.CreateDirectory(folder);
                return new(new FileStream(Path.Combine(folder, "in-use"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None));
            }
            catch (IOException error) when (IsTaken(error))
            {
                if (Environment.TickCount64 >= end)
                    return null;
                Thread.Sleep(50);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                return new(null);
            }
    }

    public void Dispose() => held?.Dispose();

    /// <summary>Windows calls it a sharing violation; elsewhere it is the system's "try again".</summary>
    static bool IsTaken(IOException error) =>
        OperatingSystem.IsWindows() ? (error.HResult & 0xFFFF) == 32 : error.HResult is 11 or 35;
}
