namespace Tervik.Town.Tests;

public class ContentTests
{
    [Fact]
    public void Nothing_in_the_content_has_to_be_mended()
    {
        Statics.Reset();
        Assets.Open(ContentFiles.Read(ContentFiles.FindFolder()));
        Assert.Empty(Assets.LoadAll());
    }
}
