namespace Tervik.SDK.World;

/// <summary>The layers on which the map looks for what was tapped.</summary>
public static class LayersManager
{
    static LayersManager()
    {
        Init();
        Statics.OnReset(Init);
    }

    /// <summary>Things that stand on the map.</summary>
    public static int clickableLayer { get; set; }

    public static int areaLayer { get; set; }

    /// <summary>Things that are found before all others.</summary>
    public static int clickerLayer { get; set; }

    public static int clickable => MaskOf(clickableLayer);
    public static int area => MaskOf(areaLayer);
    public static int clicker => MaskOf(clickerLayer);

    public static bool IsInLayerMask(SceneObject? obj, int mask) => obj.IsAlive() && (mask & MaskOf(obj.Layer)) != 0;

    static void Init() => (clickableLayer, areaLayer, clickerLayer) = (Layers.Clickable, Layers.Of("Area"), Layers.Of("Clicker"));

    static int MaskOf(int layer) => 1 << layer % Layers.Count;
}
