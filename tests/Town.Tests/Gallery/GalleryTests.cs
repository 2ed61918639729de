/*
 * Pages through the gallery with Next from the first page to the last, reading the page number
 * from the screen, and checks that both ends wrap round.
 */
namespace Tervik.Town.Tests.Gallery;

public class GalleryTests : FreshRun
{
    [Fact]
    public void Every_page_of_the_gallery_opens()
    {
        Assets.Open(ContentFiles.Shipped);
        Beginning.Start("gallery");
        Play(1);
        var gallery = Scenes.Find<Pages>()!;
        for (var page = 1; page <= gallery.Count; page++)
        {
            Assert.Contains(TextsInSight(), text => text.EndsWith($" {page}/{gallery.Count}", StringComparison.Ordinal));
            Play(1);
            Click("Next");
        }
        // Page numbers on screen start at 1 but Current starts at 0, so the last Next leads to 0
        // and Left leads back to Count - 1.
        Assert.Equal(0, gallery.Current);
        Press(Key.Left);
        Assert.Equal(gallery.Count - 1, gallery.Current);
    }
}
