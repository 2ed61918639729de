/*
 * Checks how text is broken, shrunk, coloured and drawn. Layout is judged by Measure and
 * ShownSize, which answer without drawing. What reaches the screen is read from DrawList after a
 * Refresh, where each letter is a quad of four vertices, and from the pixels of the atlas texture
 * that those quads point into.
 */
namespace Tervik.Engine.Tests.UI;

public class TextTests : CanvasRun
{
    [Fact]
    public void A_text_breaks_at_spaces_and_long_words_anywhere()
    {
        var text = Put<Text>("text", new(0, 0, 100, 100));
        (text.Size, text.Value) = (20, "one two");
        var line = text.Measure();
        Assert.Equal(20, line.Y);
        Assert.Equal(new(line.X, 20), text.Measure(line.X));
        // One unit less than the unbroken line needs pushes "two" to a second line: 2 x 20.
        Assert.Equal(40, text.Measure(line.X - 1).Y);

        text.Value = "Wassermelonensaft";
        // There is no space to break at, so the word itself must be split into at least three
        // lines of 20.
        Assert.True(text.Measure(60).Y >= 60);
        text.Value = "Первая\nВторая\n";
        // The closing line break opens a third, empty line, which counts: 3 x 20.
        Assert.Equal(60, text.Measure().Y);
    }

    [Fact]
    public void No_line_begins_with_a_dash()
    {
        var text = Put<Text>("text", new(0, 0, 400, 100));
        text.Value = "Соломенная шляпа";
        var line = text.Measure().X;
        text.Value += " — да";
        // The dash no longer fits and may not start the next line, so it takes the word before it
        // along. That leaves the first line shorter than it was.
        Assert.True(text.Measure(line).X < line);
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1920, 1080)]
    [InlineData(2560, 1440)]
    public void A_text_is_equally_wide_at_every_window_size(int width, int height)
    {
        var text = Put<Text>("text", new(0, 0, 300, 30));
        (text.Value, text.Size) = ("12,450 coins", 22);
        var wide = text.Measure().X;
        Screen.SetSize(new(width, height));
        Frames(2);
        DrawList.Refresh();
        DrawList.Refresh();
        var letters = DrawList.Vertices.ToArray().Select(vertex => vertex.Position.X).ToArray();
        // Vertices are in window pixels. At 2560 the text is drawn twice as wide, and 1280 / 2560
        // brings it back to the measured units.
        Assert.Equal(wide, (letters.Max() - letters.Min()) * 1280 / width, 4f);
    }

    [Fact]
    public void A_text_shrinks_until_it_fits()
    {
        var text = Put<Text>("text", new(0, 0, 120, 30));
        (text.Size, text.SmallestSize, text.Fits) = (30, 8, true);
        text.Value = "Farm";
        Assert.Equal(30, text.ShownSize);
        text.Value = "A farm with a rather long name";
        Assert.InRange(text.ShownSize, 8, 20);
        // Shrinking is not lasting: with more room the text returns to its full size.
        text.Rect.Size = new(400, 60);
        Assert.Equal(30, text.ShownSize);
    }

    [Fact]
    public void A_text_rather_shrinks_than_breaks_a_word()
    {
        var text = Put<Text>("text", new(0, 0, 120, 90));
        (text.Size, text.SmallestSize, text.Fits, text.Value) = (30, 15, true, "Observatory");
        Assert.InRange(text.ShownSize, 15, 28);
        // Measure answers for Size, not for ShownSize, so its width is scaled down first: 180
        // measured at 30 would be 120 when shown at 20.
        Assert.True(text.Measure().X * text.ShownSize / text.Size <= 120);
        text.Value = "An observatory for the whole neighbourhood's telescopes-and-thermometers";
        Assert.InRange(text.ShownSize, 15, 28);
    }

    [Fact]
    public void Colour_marks_colour_and_do_not_show()
    {
        var text = Put<Text>("text", new(0, 0, 300, 30));
        // Only the colour marks vanish. An unknown mark and a lone "<" are ordinary text.
        text.Value = "Level <color=#FF000080>3</color> <b> 1<2";
        Assert.Equal("Level 3 <b> 1<2", text.Shown);
        DrawList.Refresh();
        // The coloured part is the single letter "3", hence four vertices.
        Assert.Equal(4, DrawList.Vertices.ToArray().Count(vertex => vertex.Color == Color.Parse("#FF000080").ToBytes()));
        text.HasMarks = false;
        Assert.Equal(text.Value, text.Shown);
    }

    [Fact]
    public void An_outline_and_a_shadow_lie_behind_the_letters()
    {
        var text = Put<Text>("text", new(0, 0, 300, 30));
        text.Value = "Hi";
        text.SceneObject.Add<Outline>().Color = Color.Black;
        text.SceneObject.Add<Shadow>().Color = new(0, 0, 1);
        DrawList.Refresh();
        // Two letters make 8 vertices per layer, and each layer must have one colour. What comes
        // earlier in the list lies behind, so the shadow is first although it was added last.
        var colors = DrawList.Vertices.ToArray().Select(vertex => vertex.Color).Chunk(8).Select(quads => Assert.Single(quads.Distinct()));
        Assert.Equal([new Color(0, 0, 1).ToBytes(), Color.Black.ToBytes(), Color.White.ToBytes()], colors);
    }

    [Fact]
    public void So_many_letters_that_the_atlas_overflows_are_drawn_all_the_same()
    {
        var text = Put<Text>("text", new(0, 0, 1200, 700));
        // Eighteen sizes of a long alphabet, each asking the atlas for new letters.
        for (var size = 60; size < 150; size += 5)
        {
            (text.Size, text.Value) = (size, "ABCDEFGHIJKLMNOPQRSTUVWXYZ abcdefghijklmnopqrstuvwxyz АБВГДЕЖЗИЙКЛМНОПРСТУФХЦЧШЩЪЫЬЭЮЯ");
            DrawList.Refresh();
        }
        var texture = DrawList.Batches[0].Texture;
        // Corners 0 and 2 are opposite. Each quad must point at some nearly opaque pixel, which
        // fails if its letter was dropped from the atlas.
        foreach (var quad in DrawList.Vertices.ToArray().Chunk(4))
            Assert.Contains(Pixels(texture, quad[0].UV, quad[2].UV), alpha => alpha > 200);
    }

    [Fact]
    public void Letters_stay_sharp_when_the_player_comes_closer_to_something_that_never_rests()
    {
        var text = Put<Text>("text", new(0, 0, 100, 30));
        text.Value = "H";
        for (var i = 1; i <= 20; i++)
        {
            // The scale changes before every refresh, from 1.2 to 5, so the letters cannot wait
            // for a standstill to be drawn anew.
            text.Transform.LocalScale = new(1 + i * 0.2f);
            DrawList.Refresh();
        }
        var (from, to) = (DrawList.Vertices[0], DrawList.Vertices[2]);
        var drawn = (to.UV - from.UV).Length() * DrawList.Batches[0].Texture.Width;
        // Screen diagonal against texture diagonal: 1 is pixel for pixel, and above 1.5 a letter
        // would be visibly stretched.
        Assert.InRange((to.Position - from.Position).Length() / drawn, 0.9f, 1.5f);
    }

    /// <summary>
    /// Yields the alpha of the pixels between two UV corners. A pixel has four bytes with alpha
    /// last: in a texture 8 wide, x 2 and y 1 give (8 + 2) * 4 + 3 = 43.
    /// </summary>
    static IEnumerable<byte> Pixels(Texture texture, Vector2 from, Vector2 to)
    {
        for (var y = (int)(from.Y * texture.Height); y < to.Y * texture.Height; y++)
            for (var x = (int)(from.X * texture.Width); x < to.X * texture.Width; x++)
                yield return texture.Pixels[(y * texture.Width + x) * 4 + 3];
    }
}
