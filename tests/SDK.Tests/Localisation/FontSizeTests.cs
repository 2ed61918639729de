/*
 * Checks that FontSizeSettings moves a text to an allowed size and stops it from fitting itself:
 * 22 lies midway between 20 and 24 and goes down, and 40 is held at the largest, 30.
 */
namespace Tervik.SDK.Tests.Localisation;

public class FontSizeTests : CanvasRun
{
    [Theory]
    [InlineData(22, 20)]
    [InlineData(23, 24)]
    [InlineData(40, 30)]
    public void A_text_takes_the_nearest_size_that_its_font_allows(float size, float allowed)
    {
        var settings = new SceneObject("Fonts").Add<FontSizeSettings>();
        settings.Settings.Add(new() { AllowedSizes = [20, 24, 30] });
        var text = Put<Text>("Title", new(0, 0, 100, 30));
        (text.Size, text.Fits) = (size, true);
        FontSizeSettings.Instance!.Normalize(text);
        Assert.Equal((allowed, false), (text.Size, text.Fits));

        // Switching the settings off must also clear the shared Instance.
        settings.IsEnabled = false;
        Assert.Null(FontSizeSettings.Instance);
    }
}
