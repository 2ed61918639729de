using System.Runtime.CompilerServices;

namespace Tervik.SDK.Looks;

/// <summary>The materials that a scene's pictures share, and which of them are the same look in another mode.</summary>
public sealed class Materials : Component
{
    /// <summary>One look: its material for each <see cref="SpriteMode"/>.</summary>
    public sealed class SwapList
    {
        [Designer] public Material?[] Materials { get; set; } = [];

        public Material? Get(SpriteMode mode) => Materials[(int)mode];
    }

    static Materials? instance;

    /// <summary>Lets a picture find back to its own look when several share a glowing or grey one.</summary>
    static readonly ConditionalWeakTable<object, SwapList> currentModes = [];

    /// <summary>By the value of their <see cref="MaterialType"/>.</summary>
    [Designer] Material?[] list = [];

    [Designer] SwapList[] swaps = [];

    static Materials() => Statics.OnReset(() =>
    {
        instance = null;
        currentModes.Clear();
    });

    /// <summary>Found in the scene by those who wake before it.</summary>
    static Materials? Instance => instance = instance.OrNull() ?? Scenes.Find<Materials>(withInactive: true);

    static SwapList[] Swaps => Instance?.swaps ?? [];

    public static Material? Get(MaterialType type) => Instance is { } materials ? ExList.Get(materials.list, (int)type) : null;

    /// <summary>The same look in another mode; the material itself when it belongs to no look.</summary>
    public static Material? Swap(Material? current, SpriteMode mode) =>
        Array.Find(Swaps, look => look.Materials.Contains(current ?? Material.Default)) is { } found ? found.Get(mode) : current;

    /// <inheritdoc cref="Swap(Material, SpriteMode)"/>
    public static Material? Swap(Material? current, SpriteMode currentMode, SpriteMode targetMode) =>
        Find(current, currentMode) is { } found ? found.Get(targetMode) : current;

    public static Material? Swap(object key, Material? current, SpriteMode mode) => Swap(key, current, SpriteMode.Normal, mode);

    /// <summary>Remembers the look for the key until it is swapped back to normal.</summary>
    public static Material? Swap(object key, Material? current, SpriteMode currentMode, SpriteMode targetMode)
    {
        if (!currentModes.TryGetValue(key, out var look))
        {
            look = Find(current, currentMode);
            if (look == null)
            {
                Log.Error($"Unable to locate swap data for {current} as mode {currentMode}");
                return current;
            }
            currentModes.Add(key, look);
        }
        if (targetMode == SpriteMode.Normal)
            currentModes.Remove(key);
        return look.Get(targetMode);
    }

    protected override void OnWake()
    {
        instance = this;
        foreach (var look in swaps)
            for (var i = 0; i < look.Materials.Length; i++)
                look.Materials[i] ??= Material.Default;
    }

    /// <summary>A picture without a material has the default one.</summary>
    static SwapList? Find(Material? current, SpriteMode mode) => Array.Find(Swaps, look => look.Get(mode) == (current ?? Material.Default));
}
