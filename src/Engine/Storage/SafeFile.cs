using System.Security.Cryptography;

namespace Tervik.Engine.Storage;

/// <summary>
/// A file that holds the old or the new content whatever happens while it is written, and that notices damage.
/// The state before the last one stays beside it.
/// </summary>
public sealed class SafeFile(string path)
{
    const int SealLength = 2 * SHA256.HashSizeInBytes + 1;

    readonly string older = path + ".old";
    readonly string newer = path + ".new";

    public void Write(ReadOnlySpan<byte> content)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using (var stream = new FileStream(newer, FileMode.Create, FileAccess.Write, FileShare.None))
        {
            stream.Write(Seal(content));
            stream.Write(content);
            stream.Flush(flushToDisk: true);
        }
        if (File.Exists(path))
            File.Replace(newer, path, older);
        else
            File.Move(newer, path);
    }

    /// <summary>The last sound content, or null when there is none. Damaged files are put aside.</summary>
    /// <param name="damaged">Gets what stood in the damaged files, the latest first.</param>
    public byte[]? Read(ICollection<byte[]>? damaged = null) => Read(path, damaged) ?? Read(older, damaged);

    static byte[]? Read(string path, ICollection<byte[]>? damaged)
    {
        if (!File.Exists(path))
            return null;
        var bytes = File.ReadAllBytes(path);
        if (bytes.Length >= SealLength && bytes.AsSpan(0, SealLength).SequenceEqual(Seal(bytes.AsSpan(SealLength))))
            return bytes[SealLength..];
        damaged?.Add(bytes);
        PutAside(path);
        return null;
    }

    static void PutAside(string path)
    {
        var aside = $"{path}.damaged-{DateTime.UtcNow:yyyyMMdd-HHmmss}";
        File.Move(path, aside, overwrite: true);
        Log.Warning($"{path} is damaged. It was put aside as {Path.GetFileName(aside)}.");
    }

    /// <summary>The first line of the file, which fits only its content.</summary>
    static byte[] Seal(ReadOnlySpan<byte> content) => System.Text.Encoding.ASCII.GetBytes(Convert.ToHexStringLower(SHA256.HashData(content)) + "\n");
}
