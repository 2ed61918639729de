/*
 * Checks that ZipFile packs a table of texts into an encrypted archive and reads back as much as
 * possible from a damaged one. Load separates two answers: its return value tells whether
 * something was read, and isComplete whether the archive is whole. The tests build an archive with
 * Save, change its bytes by hand and compare what Load finds with the table that went in. One test
 * exchanges archives with the zip and unzip tools, and the last one covers the tolerant Base64
 * reader.
 */
using System.Diagnostics;
using System.Text;
using ICSharpCode.SharpZipLib.Encryption;
using Archive = ICSharpCode.SharpZipLib.Zip.ZipFile;

namespace Tervik.SDK.Tests.Players;

public class ZipFileTests : FreshRun
{
    const string Password = "GreenAcre-OldMoorLake.";

    /// <summary>
    /// Holds a short text, a long one that compresses well, one with letters outside ASCII and an
    /// empty one. The order counts, because a cut archive is compared with the first entries of
    /// this table.
    /// </summary>
    static readonly Dictionary<string, string> town = new()
    {
        ["it"] = """{"i":[{"n":"carrot","c":12}]}""",
        ["en"] = string.Concat(Enumerable.Range(0, 300).Select(i => $$"""{"id":{{i}},"x":{{i % 17}}},""")),
        ["note"] = "Grünau 🥕\n",
        ["none"] = "",
    };

    [Fact]
    public void What_was_packed_can_be_unpacked_with_the_same_password_only()
    {
        var bytes = ZipFile.Save(town, Password);
        var unpacked = new ZipFile();
        Assert.True(unpacked.Load(bytes, Password));
        Assert.Equal(town, unpacked);
        Assert.False(unpacked.Load(bytes, "Password"));
        // A failed load also empties what an earlier load had left in the same object.
        Assert.Empty(unpacked);
        Assert.StartsWith("Error reading zip file:\n", Assert.Single(TakeErrors()));
        Assert.False(unpacked.Load(null, Password));
    }

    [Fact]
    public void An_archive_is_complete_though_its_encrypted_bytes_happen_to_look_like_the_start_of_an_entry()
    {
        var bytes = ZipFile.Save(town, Password);
        using var archive = new Archive(new MemoryStream(bytes));
        using var cipher = new PkzipClassicManaged { Key = PkzipClassic.GenerateKeys(Encoding.UTF8.GetBytes(Password)) };
        var found = new Dictionary<string, string>();
        foreach (var entry in town.Keys.Select(archive.GetEntry))
        {
            // The first bytes of what is encrypted are a matter of chance.
            var start = (int)entry.Offset + 30 + entry.Name.Length;
            // An entry's data begins after a local header of 30 bytes and the name. It is
            // decrypted in full first, because this cipher's state depends on the plain bytes
            // before, so changing the start changes all encrypted bytes that follow.
            var plain = cipher.CreateDecryptor().TransformFinalBlock(bytes, start, (int)entry.CompressedSize);
            // Decrypting the wanted four bytes gives the plain bytes that encrypt to them. They
            // fall into the 12 random bytes ahead of the content, so the text stays the same. Each
            // step takes a new transform, since a used one has moved on from the starting key.
            cipher.CreateDecryptor().TransformBlock([.. "PK\x03\x04"u8], 0, 4, plain, 0);
            cipher.CreateEncryptor().TransformBlock(plain, 0, plain.Length, bytes, start);
            Assert.Equal("PK\x03\x04"u8, bytes.AsSpan(start, 4));

            ZipFile.Load(bytes, found, Password, out var isComplete);
            Assert.Equal(town, found);
            Assert.True(isComplete);
        }
    }

    [Fact]
    public void An_archive_is_complete_though_something_in_it_looks_like_a_folder()
    {
        // The first 32 bytes are the local header, 30 bytes, and the name a/ with 2.
        var folder = ZipFile.Save(new Dictionary<string, string> { ["a/"] = "" }, Password)[..32];
        // The last two bytes of an archive without a comment are the comment's length, low byte
        // first. They are replaced by 32 and 0, and the folder's header follows as the comment.
        byte[] commented = [.. ZipFile.Save(town, Password)[..^2], (byte)folder.Length, 0, .. folder];
        ZipFile.Load(commented, new ZipFile(), Password, out var isComplete);
        Assert.True(isComplete);
    }

    [Fact]
    public void An_archive_that_breaks_off_gives_what_it_still_holds_but_is_not_complete()
    {
        var bytes = ZipFile.Save(town, Password);
        var found = new Dictionary<string, string>();
        for (var length = 0; length < bytes.Length; length++)
        {
            var isRead = ZipFile.Load(bytes[..length], found, Password, out var isComplete);
            Assert.False(isComplete);
            Assert.False(isRead && found.Count == 0);
            // What is found must be the first entries of the town, each with its full text. A text
            // cut short would fail here.
            Assert.Equal(found, town.Take(found.Count));
        }
        // The last round lacked only the final byte, so all entries were still there although the
        // archive was not complete.
        Assert.Equal(town, found);
        TakeErrors();
    }

    [Fact]
    public void No_damaged_bit_goes_unnoticed()
    {
        var small = new Dictionary<string, string> { ["it"] = "{}", ["en"] = "carrots and carrots", ["lvl"] = "7" };
        var bytes = ZipFile.Save(small, Password);
        var found = new Dictionary<string, string>();
        for (var bit = 0; bit < bytes.Length * 8; bit++)
        {
            bytes[bit / 8] ^= (byte)(1 << bit % 8);
            ZipFile.Load(bytes, found, Password, out var isComplete);
            // A flipped bit may leave the archive complete, but only if the texts are unchanged.
            // The second XOR below restores the bit for the next round.
            if (isComplete)
                Assert.Equal(small, found);
            bytes[bit / 8] ^= (byte)(1 << bit % 8);
        }
        TakeErrors();
    }

    [Fact]
    public void Damage_costs_only_the_entries_that_it_hits_and_what_is_left_can_be_packed_again()
    {
        var bytes = ZipFile.Save(town, Password);
        var random = new Random(3);
        for (var round = 0; round < 500; round++)
        {
            var damaged = bytes.ToArray();
            var place = random.Next(bytes.Length - 8);
            random.NextBytes(damaged.AsSpan(place, random.Next(1, 8)));
            var found = Load(damaged);
            // At most 7 neighbouring bytes change, which is expected to spoil no more than two
            // entries, so at least 2 of the 4 must survive with both key and text.
            Assert.True(town.Count(found.Contains) >= town.Count - 2);
            Assert.Equal(found, Load(ZipFile.Save(found, Password)));
        }
        TakeErrors();
    }

    [Fact]
    public void An_entry_that_has_lost_its_name_is_left_out()
    {
        // Load drops the ending .txt from a name, which leaves nothing of this one.
        var bytes = ZipFile.Save(new Dictionary<string, string> { [".txt"] = "8", ["lvl"] = "7" }, Password);
        Assert.Equal(["lvl"], Load(bytes).Keys);
        TakeErrors();
    }

    [Fact]
    public void A_small_archive_never_fills_the_memory()
    {
        // 17 << 20 is 17,825,792 equal letters, which pack into very little. Load has to leave out
        // this entry and still return the small one.
        var bytes = ZipFile.Save(new Dictionary<string, string> { ["lvl"] = "7", ["all"] = new('0', 17 << 20) }, Password);
        Assert.Equal(["lvl"], Load(bytes).Keys);
        TakeErrors();
    }

    [Fact]
    public void Other_zip_programs_read_our_archives_and_we_read_theirs()
    {
        Assert.SkipUnless(HasTool("zip") && HasTool("unzip"), "Neither zip nor unzip is here.");
        var folder = Directory.CreateTempSubdirectory().FullName;
        File.WriteAllBytes(Path.Combine(folder, "ours.zip"), ZipFile.Save(town, Password));
        foreach (var (key, text) in town)
        {
            Assert.Equal(text, Run(folder, "unzip", "-p", "-P", Password, "ours.zip", key));
            File.WriteAllText(Path.Combine(folder, key + ".txt"), text);
        }
        // The folder gets an entry of its own in their archive, which must neither appear as a key
        // nor make the archive incomplete.
        Directory.CreateDirectory(Path.Combine(folder, "empty"));
        Run(folder, "zip", "-r", "-P", Password, "theirs.zip", "empty", "it.txt", "en.txt", "note.txt", "none.txt");

        var found = new Dictionary<string, string>();
        Assert.True(ZipFile.Load(File.ReadAllBytes(Path.Combine(folder, "theirs.zip")), found, Password, out var isComplete));
        Assert.Equal(town, found);
        Assert.True(isComplete);
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// Six letters without padding give 4 bytes and seven give 5. A stray character keeps its place
    /// and counts as six zero bits: in the fifth place it turns the second r of carrot, 0x72, into
    /// 0x02, and the letters after it stay right.
    /// </summary>
    [Theory]
    [InlineData("Y2Fycm90", "carrot")]
    [InlineData("Y2Fycm8", "carro")]
    [InlineData("Y2Fycg", "carr")]
    [InlineData("Y2Fycg==", "carr")]
    [InlineData("Y2Fy\u0001m90", "car\u0002ot")]
    [InlineData("", "")]
    public void Base64_is_read_without_padding_and_with_stray_characters(string text, string bytes) =>
        Assert.Equal(bytes, Encoding.Latin1.GetString(Base64Encoder.FromBase64String(text)));

    static Dictionary<string, string> Load(byte[] bytes)
    {
        var found = new Dictionary<string, string>();
        ZipFile.Load(bytes, found, Password);
        return found;
    }

    static bool HasTool(string name) =>
        (Environment.GetEnvironmentVariable("PATH") ?? "").Split(Path.PathSeparator).Any(folder => File.Exists(Path.Combine(folder, name)));

    static string Run(string folder, string tool, params string[] arguments)
    {
        using var process = Process.Start(new ProcessStartInfo(tool, arguments)
        {
            WorkingDirectory = folder,
            RedirectStandardOutput = true,
            StandardOutputEncoding = Encoding.UTF8,
        })!;
        // Read before waiting, because a tool that fills the pipe would otherwise never exit.
        var output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        Assert.Equal(0, process.ExitCode);
        return output;
    }
}
