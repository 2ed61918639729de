namespace Tervik.Town.Tests;

public class ContentTests : FreshRun
{
    [Fact]
    public void Nothing_in_the_content_has_to_be_mended()
    {
        Assets.Open(ContentFiles.Shipped);
        Assert.Empty(Assets.LoadAll());
    }
}
