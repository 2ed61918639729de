namespace Tervik.SDK.Tests.Device;

public class ToolTests : FreshRun
{
    [Theory]
    [InlineData(999, "999")]
    [InlineData(1000, "1 000")]
    [InlineData(1_000_005, "1 000 005")]
    [InlineData(1_234_567, "1 234 567")]
    [InlineData(int.MaxValue, "2147 483 647")]
    public void A_price_is_grouped(int price, string expected) => Assert.Equal(expected, StringUtils.formatPrice(price));

    [Fact]
    public void A_signature_is_the_digest_of_text_and_salt()
    {
        Assert.Equal("900150983cd24fb0d6963f7d28e17f72", StringUtils.Md5Sum("abc", ""));
        Assert.Equal("900150983cd24fb0d6963f7d28e17f72", StringUtils.Md5Sum("a", "bc"));
    }

    [Theory]
    [InlineData(@"\u0041\U0042", "AB")]
    [InlineData(@"\U0041", @"\U0041")]
    [InlineData(@"\u00", @"\u00")]
    public void Escaped_characters_are_read(string text, string expected) =>
        Assert.Equal(expected, StringUtils.UnicodeToCharacter(text));

    [Fact]
    public void Text_in_a_link_keeps_its_spaces_and_signs() =>
        Assert.Equal("a%20%2B%20b%26c", StringUtils.EscapeURL("a + b&c"));

    [Fact]
    public void Only_web_pages_and_mails_are_handed_to_the_system()
    {
        var opened = new List<string>();
        App.LinkRequested += opened.Add;
        foreach (var link in new[] { "https://example.org", "file:///bin/sh", "/bin/sh", "calc.exe", "mailto:help@example.org?subject=a%20b", "mailto:a@example.org?body=x&Attach=/home/me/town" })
            NativeTools.OpenURL(link);
        Assert.Equal(["https://example.org", "mailto:help@example.org?subject=a%20b"], opened);
    }

    [Fact]
    public void A_link_opens_only_when_its_app_is_missing()
    {
        var opened = new List<string>();
        App.LinkRequested += opened.Add;
        ExternalAppTools.FindApp = (package, _) => package == "here";
        ExternalAppTools.OpenAppOrLink("here", "https://example.org/here");
        ExternalAppTools.OpenAppOrLink("away", "https://example.org/away");
        Assert.Equal(["https://example.org/away"], opened);
    }

    [Theory]
    [InlineData("Some OS 10.1 / API-29 (build 7)", "10.1", "29")]
    [InlineData("Other/OS 12 API-2-9", "Other/OS 12 API-2-9", "Other/OS 12 API-2-9")]
    public void A_version_is_picked_from_what_the_system_says(string system, string version, string number) =>
        Assert.Equal((version, number), (NativeTools.getVersion(system), NativeTools.getNumVersion(system)));

    [Fact]
    public void A_text_is_read_from_the_data_folder_or_from_what_came_with_the_game()
    {
        File.WriteAllText(Path.Combine(DataFolder.Path, "notes.txt"), "Sow wheat");
        Assert.Equal("Sow wheat", Files.LoadFromFile("/notes.txt"));
        Assert.Contains("allAssets", Files.LoadFromFile("/Resources/DataManager"));
    }

    [Fact]
    public void A_folder_that_does_not_exist_yet_can_be_written_when_the_one_above_can()
    {
        Assert.True(Files.HasWritePermission(Path.Combine(DataFolder.Path, "new", "newer")));
        Assert.Empty(Directory.GetFileSystemEntries(DataFolder.Path));
        Assert.False(Files.HasWritePermission("nowhere"));
        Assert.Equal("Parent directory not found, path: nowhere", Assert.Single(TakeErrors()));
        Assert.False(Files.EnoughFreeSpace(long.MaxValue, DataFolder.Path));
    }
}
