namespace Tervik.Engine.Objects;

/// <summary>The named layers on which scene objects lie. A mask has one bit for each layer. A name keeps its number as long as the program runs.</summary>
public static class Layers
{
    public const int Count = 32;
    public const int All = -1;

    static readonly List<string> names = ["Default", "UI", "Clickable"];

    public static readonly int Default = 0;
    public static readonly int UI = 1;
    public static readonly int Clickable = 2;

    /// <summary>The number of a layer; a name not seen before gets the next free one.</summary>
    public static int Of(string name)
    {
        var index = names.IndexOf(name);
        if (index >= 0)
            return index;
        if (names.Count == Count)
            throw new InvalidOperationException($"No layer is left for \"{name}\"; there are {Count}.");
        names.Add(name);
        return names.Count - 1;
    }

    public static int Mask(params ReadOnlySpan<string> layers)
    {
        var mask = 0;
        foreach (var layer in layers)
            mask |= 1 << Of(layer);
        return mask;
    }
}
