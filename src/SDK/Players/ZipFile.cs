using System.Text;
using ICSharpCode.SharpZipLib;
using ICSharpCode.SharpZipLib.Zip;
using Archive = ICSharpCode.SharpZipLib.Zip.ZipFile;

namespace Tervik.SDK.Players;

/// <summary>Texts by key that are kept together as a zip archive with traditional encryption, one entry for each.</summary>
public sealed class ZipFile : Dictionary<string, string>
{
    const int Level = 3;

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

    /// <summary>Reads an archive as far as possible. One that breaks off counts as read if it held anything.</summary>
    public static bool Load(byte[]? bytes, IDictionary<string, string> result, string password) =>
        Load(bytes, result, password, out _);

    /// <inheritdoc cref="Load(byte[], IDictionary{string, string}, string)"/>
    /// <param name="isComplete">Whether nothing that the archive once held is missing.</param>
    public static bool Load(byte[]? bytes, IDictionary<string, string> result, string password, out bool isComplete)
    {
        isComplete = false;
        result.Clear();
        if (bytes == null)
            return false;
        try
        {
            var entries = ReadEntries(bytes, result, password);
            isComplete = entries.Count > 0 && entries.SequenceEqual(ReadDirectory(bytes));
            return true;
        }
        catch (SharpZipBaseException error) when (error.Message is "Unexpected EOF" or "EOF in header")
        {
            return result.Count > 0;
        }
        catch (Exception error)
        {
            Log.Error($"Error reading zip file:\n{error}");
            return false;
        }
    }

    static List<(string Name, long Crc)> ReadEntries(byte[] bytes, IDictionary<string, string> result, string password)
    {
        var entries = new List<(string, long)>();
        using var zip = new ZipInputStream(new MemoryStream(bytes)) { Password = password };
        while (zip.GetNextEntry() is { } entry)
        {
            if (entry.IsFile)
                result[entry.Name.Replace(".txt", "")] = new StreamReader(zip, Encoding.UTF8).ReadToEnd();
            entries.Add((entry.Name, entry.Crc));
        }
        return entries;
    }

    /// <summary>What the archive's own table at its end says that it holds; nothing when that is damaged.</summary>
    static IEnumerable<(string Name, long Crc)> ReadDirectory(byte[] bytes)
    {
        try
        {
            using var archive = new Archive(new MemoryStream(bytes));
            return [.. archive.Cast<ZipEntry>().Select(entry => (entry.Name, entry.Crc))];
        }
        catch (Exception error) when (error is SharpZipBaseException or ArgumentException or IOException)
        {
            return [];
        }
    }
}
