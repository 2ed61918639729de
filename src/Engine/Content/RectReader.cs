/*
 * Applies a written "rect" to a RectTransform, where a key left out keeps the value that the
 * element has by then. "fill" goes first, and what is written beside it is set on top.
 */
namespace Tervik.Engine.Content;

/// <summary>Reads where an element of the interface lies in its parent.</summary>
sealed class RectReader(Library library, ValueReader values)
{
    /// <summary>
    /// Each word sets one axis as (min, max) and leaves the other null. Equal numbers pin the
    /// element to a point, (0, 1) stretches it.
    /// </summary>
    static readonly Dictionary<string, (Vector2? X, Vector2? Y)> words = new()
    {
        ["left"] = (new(0, 0), null),
        ["center"] = (new(0.5f), null),
        ["right"] = (new(1, 1), null),
        ["wide"] = (new(0, 1), null),
        ["bottom"] = (null, new(0, 0)),
        ["middle"] = (null, new(0.5f)),
        ["top"] = (null, new(1, 1)),
        ["tall"] = (null, new(0, 1)),
    };

    public void Apply(Entry entry, RectTransform rect)
    {
        values.CheckKeys(entry, ["anchor", "pivot", "at", "size", "fill"]);
        if (entry["fill"] != null)
            rect.Fill(values.Get(entry, "fill", 0f));
        if (entry["anchor"] is { } anchor)
        {
            (rect.AnchorMin, rect.AnchorMax) = anchor.IsText ? ReadWords(anchor) : ReadPoint(entry);
            // The pivot follows the middle of the anchors, "top left" giving (0, 1), until a
            // written "pivot" replaces it below.
            rect.Pivot = (rect.AnchorMin + rect.AnchorMax) / 2;
        }
        rect.Pivot = values.Get(entry, "pivot", rect.Pivot);
        rect.SizeDelta = values.Get(entry, "size", rect.SizeDelta);
        rect.AnchoredPosition = values.Get(entry, "at", rect.AnchoredPosition);
    }

    (Vector2 Min, Vector2 Max) ReadPoint(Entry entry)
    {
        var point = values.Get(entry, "anchor", new Vector2(0.5f));
        return (point, point);
    }

    (Vector2 Min, Vector2 Max) ReadWords(Entry anchor)
    {
        // An axis that no word names stays in the middle, and a later word for the same axis wins.
        var (x, y) = (new Vector2(0.5f), new Vector2(0.5f));
        foreach (var word in anchor.Text.Split(' '))
            if (words.TryGetValue(word, out var span))
                (x, y) = (span.X ?? x, span.Y ?? y);
            else
                library.Report(new(anchor, $"expected [x, y] or words such as \"top left\", out of {string.Join(", ", words.Keys)}"));
        // Turns spans per axis into corners: "wide top" has x (0, 1) and y (1, 1), so min is (0,
        // 1) and max (1, 1).
        return (new(x.X, y.X), new(x.Y, y.Y));
    }
}
