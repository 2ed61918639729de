namespace Tervik.Town;

/// <summary>Tells designers what they have to mend before the game can start.</summary>
static class MistakeList
{
    /// <summary>As many as can be read on the screen. The terminal has all of them.</summary>
    const int MostShown = 50;

    public static void Show(IReadOnlyList<ContentError> mistakes)
    {
        foreach (var mistake in mistakes)
            Console.Error.WriteLine(mistake);

        Show($"The content has to be mended first ({mistakes.Count}):\n\n{string.Join('\n', mistakes.Take(MostShown))}");
    }

    /// <summary>A text on an otherwise empty screen, for when there is no game to show it.</summary>
    public static void Show(string message)
    {
        var canvas = SceneObject.NewRect("Mistakes").Add<Canvas>();
        Put<Image>(canvas, 0).Color = Color.Parse("#FFF6E2");
        var text = Put<Text>(canvas, 40);
        text.Value = message;
        (text.Color, text.Size, text.SmallestSize) = (Color.Parse("#6B4630"), 44, 8);
        (text.Align, text.Wraps, text.Fits, text.HasMarks) = (new(0, 1), true, true, false);
    }

    static T Put<T>(Canvas canvas, float margin) where T : Graphic, new()
    {
        var element = SceneObject.NewRect("", canvas.Transform);
        element.Rect!.Fill(margin);
        return element.Add<T>();
    }
}
