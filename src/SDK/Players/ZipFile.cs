using System.Text;
using ICSharpCode.SharpZipLib;
using ICSharpCode.SharpZipLib.Checksum;
using ICSharpCode.SharpZipLib.Zip;
using Archive = ICSharpCode.SharpZipLib.Zip.ZipFile;

namespace Tervik.SDK.Players;

/// <summary>Texts by key that are kept together as a zip archive with traditional encryption, one entry for each.</summary>
public sealed class ZipFile : Dictionary<string, string>
{
    const int Level = 3;

    /// <summary>The most letters that all texts of an archive may have.</summary>
    const long Longest = 16 << 20;

    /// <summary>The most bytes and entries of an archive from elsewhere. A town with something on every cell has less than a tenth of them.</summary>
    const long LargestUnpacked = 4 << 20;
    const int MostEntries = 1000;

    /// <summary>Fills this from an archive.</summary>
    public bool Load(byte[]? bytes, string password) => Load(bytes, this, password);

    public static byte[] Save(IReadOnlyDictionary<string, string> data, string password)
    {
        var bytes = new MemoryStream();
        using (var zip = new ZipOutputStream(bytes) { Password = password, UseZip64 = UseZip64.Off })
        {
            zip.SetLevel(Level);
            foreach (var (key, text) in data)
            {
                zip.PutNextEntry(new ZipEntry(key));
                zip.Write(Encoding.UTF8.GetBytes(text ?? ""));
                zip.CloseEntry();
            }
        }
        return bytes.ToArray();
    }

    /// <summary>Reads whatever is sound in an archive. False when that is nothing.</summary>
    public static bool Load(byte[]? bytes, IDictionary<string, string> result, string password) =>
        Load(bytes, result, password, out _);

    /// <inheritdoc cref="Load(byte[], IDictionary{string, string}, string)"/>
    /// <param name="isComplete">Whether nothing that the archive once held is missing.</param>
    public static bool Load(byte[]? bytes, IDictionary<string, string> result, string password, out bool isComplete)
    {
        (isComplete, Exception? damage) = (false, null);
        result.Clear();
        var entries = new List<(string Name, long Crc)>();
        for (var at = FindEntry(bytes, 0); at >= 0; at = FindEntry(bytes, at + 1))
            try
            {
                entries.Add(ReadEntry(bytes!, at, result, password));
            }
            catch (Exception error)
            {
                damage ??= error;
            }
        // Encrypted bytes may look like the start of an entry by chance, so only the directory tells whether one is missing.
        isComplete = result.Count > 0 && entries.Where(IsText).SequenceEqual(ReadDirectory(bytes!).Where(IsText));
        if (!isComplete && damage is not (null or SharpZipBaseException { Message: "Unexpected EOF" or "EOF in header" }))
            Log.Error($"Error reading zip file:\n{damage}");
        return result.Count > 0;
    }

    /// <summary>Reads an archive that came from elsewhere, of which nothing may be missing; null for any other.</summary>
    public static Dictionary<string, string>? LoadWhole(byte[] bytes, string password)
    {
        try
        {
            using var archive = new Archive(new MemoryStream(bytes)) { Password = password };
            if (archive.Count is 0 or > MostEntries)
                return null;
            var result = new Dictionary<string, string>();
            var room = LargestUnpacked;
            foreach (ZipEntry entry in archive)
            {
                var content = Unpack(archive.GetInputStream(entry), room);
                room -= content.Length;
                if (entry.Crc != Checksum(content) || !result.TryAdd(KeyOf(entry), Encoding.UTF8.GetString(content)))
                    return null;
            }
            return result;
        }
        // Whoever sends damage chooses what it breaks in the library.
        catch (Exception)
        {
            return null;
        }
    }

    static int FindEntry(byte[]? bytes, int start)
    {
        var found = bytes.AsSpan(start).IndexOf("PK\x03\x04"u8);
        return found < 0 ? -1 : start + found;
    }

    /// <summary>Reads the entry at the start of the bytes, by itself, so that damage costs only what it hits.</summary>
    static (string Name, long Crc) ReadEntry(byte[] bytes, int start, IDictionary<string, string> result, string password)
    {
        using var zip = new ZipInputStream(new MemoryStream(bytes, start, bytes.Length - start)) { Password = password };
        var entry = zip.GetNextEntry();
        if (entry.IsFile)
        {
            var content = Unpack(zip, Longest - result.Values.Sum(text => (long)text.Length));
            var key = KeyOf(entry);
            if (key == "" || entry.Crc != Checksum(content))
                throw new InvalidDataException($"The entry \"{key}\" is damaged.");
            result[key] = Encoding.UTF8.GetString(content);
        }
        return (entry.Name, entry.Crc);
    }

    /// <summary>A folder has no checksum that would tell it from chance.</summary>
    static bool IsText((string Name, long Crc) entry) => entry.Name is not [.., '/' or '\\'];

    static string KeyOf(ZipEntry entry) => entry.Name.Replace(".txt", "");

    /// <summary>A few bytes can unpack to more than the memory holds.</summary>
    static byte[] Unpack(Stream zip, long most)
    {
        var content = new MemoryStream();
        var part = new byte[4096];
        for (int count; (count = zip.Read(part)) > 0; content.Write(part, 0, count))
            if (content.Length + count > most)
                throw new InvalidDataException("The archive holds more than any town.");
        return content.ToArray();
    }

    static long Checksum(byte[] content)
    {
        var crc = new Crc32();
        crc.Update(content);
        return crc.Value;
    }

    /// <summary>What the archive's own table at its end says that it holds; nothing when that is damaged.</summary>
    static IEnumerable<(string Name, long Crc)> ReadDirectory(byte[] bytes)
    {
        try
        {
            using var archive = new Archive(new MemoryStream(bytes));
            return [.. archive.Cast<ZipEntry>().Select(entry => (entry.Name, entry.Crc))];
        }
        catch (Exception)
        {
            return [];
        }
    }
}
