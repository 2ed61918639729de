/*
 * Shows a mesh over a chosen area or list of nodes and fades between the old mark and the new.
 * ShowHighlight looks for the area in a small cache. On a miss it passes the nodes to ApplySoft,
 * and MeshCalculated files the mesh it receives under currentlyApplied; on a hit it goes straight
 * to SwitchMeshes. Once an area is shown, the start of a scroll hides it again.
 */
namespace Tervik.World.Land;

/// <summary>Marks the area on the ground that the player has chosen. It remembers the last ones.</summary>
public sealed class AreaSelection : TiledAreaBase
{
    const int cacheSize = 5;
    const float FadeInSpeed = 8;

    /// <summary>The oldest first.</summary>
    readonly List<(Area Area, FlatMesh Mesh)> areaMeshes = [];

    /// <summary>The area of which the mesh is being built.</summary>
    Area? currentlyApplied;

    static AreaSelection() => Statics.OnReset(() => Instance = null);

    public static AreaSelection? Instance { get; private set; }

    public void ShowHighlight(Area? area)
    {
        if (area == null)
        {
            HideHighlight();
            return;
        }
        // Removing the handler first keeps it registered once, however many areas are shown in a
        // row.
        GameCamera.OnScrollBegin -= HideHighlight;
        GameCamera.OnScrollBegin += HideHighlight;
        // Without a match, Find returns a default tuple, so a null Mesh means the area isn't
        // cached.
        var known = areaMeshes.Find(entry => entry.Area == area).Mesh;
        currentlyApplied = known == null ? area : null;
        if (known == null)
            ApplySoft(area.Nodes);
        else if (known != Filter.Mesh)
        {
            StopRoutines();
            SwitchMeshes(known);
        }
    }

    public void ShowHighlight(List<Node>? nodes)
    {
        if (nodes == null)
            return;
        // Loose nodes have no area to be filed under; null makes MeshCalculated skip them.
        currentlyApplied = null;
        ApplySoft(nodes);
    }

    public void HideHighlight()
    {
        GameCamera.OnScrollBegin -= HideHighlight;
        StopRoutines();
        SwitchMeshes(null);
    }

    /// <summary>Open land isn't chosen again.</summary>
    public void ClearCache(Area _area, bool _b)
    {
        if (_b)
            areaMeshes.RemoveAll(entry => entry.Area == _area);
    }

    protected override void OnWake()
    {
        base.OnWake();
        Instance = this;
        Map.OnGridInitialized += UpdateGrid;
        Area.OnGlobalUnlocked += ClearCache;
    }

    protected override void OnDestroy()
    {
        if (Instance == this)
            Instance = null;
        Map.OnGridInitialized -= UpdateGrid;
        Area.OnGlobalUnlocked -= ClearCache;
        GameCamera.OnScrollBegin -= HideHighlight;
    }

    protected override void MeshCalculated(FlatMesh _mesh)
    {
        if (currentlyApplied == null)
            return;
        areaMeshes.Add((currentlyApplied, _mesh));
        // A sixth entry pushes out the one at index 0. A cache hit doesn't move an entry, so age
        // counts here, not use.
        if (areaMeshes.Count > cacheSize)
            areaMeshes.RemoveAt(0);
        currentlyApplied = null;
    }

    /// <summary>The new mark comes quickly, while all before it fade out on their own.</summary>
    protected override void SwitchMeshes(FlatMesh? _meshNew, FlatMesh? _meshPrevious)
    {
        Filter.Mesh = _meshNew;
        if (!DoAnimate)
            return;
        if (_meshNew != null)
            this.StartCoroutineSafe(FadeIn());
        if (_meshPrevious == null)
            return;
        // Filter already holds the new mesh, so the old one fades on a copy, which runs its own
        // coroutine and destroys itself at the end.
        var old = ShowCopy(_meshPrevious);
        old.Get<MonoBase>()!.Run(FadeOut(old));
    }

    IEnumerator FadeIn()
    {
        for (var t = 0f; t < 1; t += FadeInSpeed * Time.Delta)
        {
            Filter.Color = Color.White.WithAlpha(t);
            yield return null;
        }
        // At speed 8 the loop ends after about 1/8 second, with the last alpha still below 1; this
        // makes it full.
        Filter.Color = Color.White;
    }

    static IEnumerator FadeOut(SceneObject old)
    {
        var renderer = old.Get<MeshRenderer>()!;
        for (var t = 0f; t < 1; t += FadeSpeed * Time.Delta)
        {
            renderer.Color = Color.White.WithAlpha(1 - t);
            yield return null;
        }
        old.Destroy();
    }
}
