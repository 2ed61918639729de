namespace Tervik.SDK.GUI;

partial class GUIManager
{
    /// <summary>Stands for those who hide or show parts in nobody's name.</summary>
    static readonly object nobody = new();

    static readonly Dictionary<object, IReadOnlyCollection<string>> uiHideKeys = [];
    static readonly Dictionary<object, IReadOnlyCollection<string>> uiShowKeys = [];
    static readonly HashSet<string> uiPartsHidden = [];

    /// <summary>Those of which everyone was told that they are hidden.</summary>
    static readonly HashSet<string> toldHidden = [];

    static Routine? telling;

    /// <summary>Raised at the end of a frame for each part of the interface that went or came back in it.</summary>
    public static event Action<string, bool>? OnUIVisibilityChanged;

    /// <summary>The names of the parts that can be hidden.</summary>
    public static IReadOnlyList<string> UIParts => Instance?.uiParts ?? [];

    public static bool IsUIHidden(string partName) => uiPartsHidden.Contains(partName);

    public static bool IsAnyUIHidden() => uiPartsHidden.Count > 0;

    /// <summary>Hides these parts until the key asks for something else.</summary>
    public static void UIHide(object? key, IReadOnlyCollection<string>? parts) => SetUIHidden(key, true, parts, false);

    /// <summary>Hides all parts but these.</summary>
    public static void UIHideAll(object? key, IReadOnlyCollection<string>? remain = null) => SetUIHidden(key, true, remain, true);

    /// <summary>Keeps these parts in sight, whoever hides them.</summary>
    public static void UIShow(object? key, IReadOnlyCollection<string>? parts) => SetUIHidden(key, false, parts, false);

    /// <summary>Keeps all parts but these in sight.</summary>
    public static void UIShowAll(object? key, IReadOnlyCollection<string>? parts = null) => SetUIHidden(key, false, parts, true);

    /// <summary>Takes back what the key asked for.</summary>
    public static void UIReset(object? key) => SetUIHidden(key, false, null, false);

    public static void SetUIHidden(object? key, bool isHidden, IReadOnlyCollection<string>? parts, bool invert)
    {
        key ??= nobody;
        uiHideKeys.Remove(key);
        uiShowKeys.Remove(key);
        if (Choose(parts, invert) is { } chosen)
            (isHidden ? uiHideKeys : uiShowKeys).Add(key, chosen);
        RefreshParts();
    }

    /// <summary>The parts that a request is about; null when it is about none.</summary>
    static IReadOnlyCollection<string>? Choose(IReadOnlyCollection<string>? parts, bool invert)
    {
        if (!invert)
            return parts is { Count: > 0 } ? parts : null;
        return parts?.Count == UIParts.Count ? null : [.. UIParts.Except(parts ?? [])];
    }

    static void RefreshParts()
    {
        uiPartsHidden.Clear();
        foreach (var parts in uiHideKeys.Values)
            uiPartsHidden.UnionWith(parts);
        foreach (var parts in uiShowKeys.Values)
            uiPartsHidden.ExceptWith(parts);
        if (telling is not { IsRunning: true } && Instance is { IsActive: true } manager)
            telling = manager.Run(TellChangedParts());
    }

    static IEnumerator TellChangedParts()
    {
        yield return Wait.FrameEnd;
        telling = null;
        var changed = UIParts.Where(part => toldHidden.Contains(part) != IsUIHidden(part)).ToList();
        toldHidden.Clear();
        toldHidden.UnionWith(uiPartsHidden);
        foreach (var part in changed)
            OnUIVisibilityChanged?.Invoke(part, !IsUIHidden(part));
    }

    static void ForgetRequests()
    {
        uiHideKeys.Clear();
        uiShowKeys.Clear();
        uiPartsHidden.Clear();
        toldHidden.Clear();
        telling = null;
    }
}
