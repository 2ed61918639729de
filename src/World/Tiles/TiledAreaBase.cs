namespace Tervik.World.Tiles;

/// <summary>
/// Draws a set of map cells as one flat mesh on the ground, put together from patterns for the inside, the edges and the corners.
/// A new set fades in over the old one.
/// </summary>
public partial class TiledAreaBase : Component
{
    /// <summary>How fast one mesh makes way for the next, in parts a second.</summary>
    protected const float FadeSpeed = 3;

    MeshRenderer? filter;
    SceneObject? tempObj;

    /// <summary>By the value of their <see cref="PatternType"/>; where there is none, nothing is drawn.</summary>
    [Designer] protected Pattern?[] patterns = [];

    [Designer] public OptimizationType OptimizeCenter { get; set; } = OptimizationType.OptimizedSimple;
    [Designer] public OptimizationType OptimizeSides { get; set; } = OptimizationType.OptimizedSimple;

    /// <summary>Whether a second layer lies under it all, the same everywhere.</summary>
    [Designer] public bool BackgroundAsSubmesh { get; set; }

    [Designer] public bool DoAnimate { get; set; }

    /// <summary>Whether the land ends at the border of the map, or seems to go on.</summary>
    [Designer] public bool EmptyOutsideBorders { get; set; } = true;

    /// <summary>Shows a mesh while it fades out.</summary>
    [Designer] public SceneObject? HighlightPrefab { get; set; }

    protected MeshRenderer Filter => filter ??= GetOrAdd<MeshRenderer>();

    /// <summary>Shows the cells at once.</summary>
    public void Apply<T>(List<T> _nodes) where T : ITile
    {
        var steps = Build(_nodes.ConvertAll(GetNodeIndex));
        while (steps.MoveNext()) { }
    }

    /// <summary>Shows the cells some frames later, and takes little time in each.</summary>
    public void ApplySoft<T>(List<T> _nodes) where T : ITile
    {
        StopRoutines();
        Run(Build(_nodes.ConvertAll(GetNodeIndex)));
    }

    public void SwitchMeshes(FlatMesh? _meshNew) => SwitchMeshes(_meshNew, Filter.Mesh);

    protected virtual void SwitchMeshes(FlatMesh? _meshNew, FlatMesh? _meshPrevious)
    {
        Filter.Mesh = _meshNew;
        if (DoAnimate && _meshPrevious != null)
            this.StartCoroutineSafe(CrossFade(_meshPrevious));
    }

    /// <summary>Called with every finished mesh before it is shown.</summary>
    protected virtual void MeshCalculated(FlatMesh _mesh) { }

    protected override void OnWake() => HighlightPrefab ??= MakeFadingCopy();

    /// <summary>A copy that shows a mesh in this one's look.</summary>
    protected SceneObject ShowCopy(FlatMesh mesh)
    {
        var copy = HighlightPrefab!.Copy(Transform);
        copy.Transform.Position = Transform.Position;
        copy.Get<MeshRenderer>()!.Mesh = mesh;
        copy.IsOn = true;
        return copy;
    }

    SceneObject MakeFadingCopy()
    {
        var copy = new SceneObject("Copy", Transform) { IsOn = false, Layer = SceneObject.Layer };
        copy.Add<MeshRenderer>().CopyValues(Filter);
        copy.Add<MonoBase>();
        return copy;
    }

    IEnumerator CrossFade(FlatMesh previous)
    {
        tempObj ??= ShowCopy(previous);
        tempObj.IsOn = true;
        var old = tempObj.Get<MeshRenderer>()!;
        old.Mesh = previous;
        for (var t = 0f; t < 1; t += FadeSpeed * Time.Delta)
        {
            Filter.Color = Color.White with { A = t };
            old.Color = Color.White with { A = 1 - t };
            yield return null;
        }
        Filter.Color = Color.White;
        tempObj.IsOn = false;
        old.Mesh = null;
    }
}
