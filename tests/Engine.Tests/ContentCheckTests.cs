/*
 * Checks that ContentCheck reports errors in content and remembers, in a file, the fingerprint of
 * content found sound. Every Open makes a new checker, so only that file carries anything over
 * between calls. Failures are not remembered: wrong content is reported each time.
 */
using System.Text;

namespace Tervik.Engine.Tests;

public class ContentCheckTests : FreshRun
{
    const string Sound = """{ "type": "Template" }""", Wrong = """{ "type": "Template", "leyer": "UI" }""";

    static string Memory => Path.Combine(DataFolder.Path, "checked");

    public ContentCheckTests() => Directory.CreateDirectory(DataFolder.Path);

    [Fact]
    public void Every_change_is_checked_at_once()
    {
        Assert.Empty(Open(Sound));
        Assert.Single(Open(Wrong));
        Assert.Single(Open(Wrong));
        Assert.Empty(Open(Sound));
    }

    [Fact]
    public void Only_what_was_found_sound_is_trusted()
    {
        Open(Sound);
        Assert.Equal(Read(Sound).Fingerprint, File.ReadAllText(Memory));
        File.WriteAllText(Memory, "damaged");
        Assert.Single(Open(Wrong));
        File.Delete(Memory);
        Directory.CreateDirectory(Memory);
        Assert.Single(Open(Wrong));
        Assert.Empty(Open(Sound));
        Directory.Delete(Memory);
        // With the fingerprint of the wrong content planted, no error comes back, which shows that
        // a match skips the check.
        File.WriteAllText(Memory, Read(Wrong).Fingerprint);
        Assert.Empty(Open(Wrong));
    }

    static IReadOnlyList<ContentError> Open(string json) => new ContentCheck(Memory).Open(Read(json));

    static ContentFiles Read(string json) => new([("thing.json", Encoding.UTF8.GetBytes(json))]);
}
