namespace Tervik.Engine.UI;

/// <summary>Answers what the player sees on the interface and can reach with the pointer, with or without a window.</summary>
public static class UIProbe
{
    /// <summary>The texts in sight, lowest first, perhaps only those on one object and below it.</summary>
    public static List<string> Texts(SceneObject? under = null) =>
        [.. InSight(under).OfType<Text>().Select(text => text.Shown).Where(text => text.Length > 0)];

    /// <summary>The topmost element in sight with this name or this text.</summary>
    public static SceneObject? Find(string nameOrText, SceneObject? under = null) =>
        InSight(under).LastOrDefault(graphic => graphic.SceneObject.Name == nameOrText || graphic is Text text && text.Shown == nameOrText)?.SceneObject;

    /// <summary>The middle of an element, in pixels.</summary>
    public static Vector2 PixelOf(SceneObject element)
    {
        var rect = element.Rect ?? throw new ArgumentException($"\"{element}\" is no interface element.");
        return Canvas.ToScreen(rect, rect.Rect.Center);
    }

    /// <summary>Whether a click on the middle of an element reaches it, what it stands on, or something on it.</summary>
    public static bool CanBeHit(SceneObject element)
    {
        var hits = new List<UIHit>();
        UIEvents.Raycast(PixelOf(element), hits);
        return hits.Count > 0 && (hits[0].Object.Transform.IsUnder(element.Transform) || element.Transform.IsUnder(hits[0].Object.Transform));
    }

    static IEnumerable<Graphic> InSight(SceneObject? under)
    {
        Stage.Refresh();
        return Stage.Shown.Where(graphic => graphic.IsInSight && (under == null || graphic.Transform.IsUnder(under.Transform)));
    }
}
