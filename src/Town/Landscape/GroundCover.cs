namespace Tervik.Town.Landscape;

/// <summary>Something about the ground that depends on what stands there. It is drawn anew soon after things have come, gone or moved.</summary>
public abstract class GroundCover : Component
{
    readonly HashSet<IMapObject> things = [];

    bool isLate;

    protected IReadOnlyCollection<IMapObject> Things => things;

    /// <summary>What the player carries about. It touches no ground, and so needs no other one with each cell that it passes.</summary>
    protected IMapObject? Lifted { get; private set; }

    protected override void OnWake()
    {
        Map.OnObjectAdd += Add;
        Map.OnObjectRemove += Remove;
        Map.OnDragFinalize += PutDown;
    }

    protected override void OnDestroy()
    {
        Map.OnObjectAdd -= Add;
        Map.OnObjectRemove -= Remove;
        Map.OnDragFinalize -= PutDown;
    }

    protected abstract void Draw();

    /// <summary>Whatever stands beyond the map may stand in the sea.</summary>
    void Add(IMapObject thing)
    {
        if (Map.Instance[thing.Transform.Position] != null && things.Add(thing) && thing != Lifted)
            DrawSoon();
    }

    void Remove(IMapObject thing)
    {
        if (things.Remove(thing) && thing != Lifted)
            DrawSoon();
    }

    void PutDown(IMapObject? thing)
    {
        Lifted = null;
        DrawSoon();
    }

    /// <summary>Many changes at once are drawn together.</summary>
    void DrawSoon()
    {
        if (isLate || !SceneObject.IsActive)
            return;
        isLate = true;
        Run(DrawLater());
    }

    IEnumerator DrawLater()
    {
        yield return null;
        // A town that loads gets new things in every frame.
        yield return Wait.Until(static () => !PlayerEntities.Loading);
        isLate = false;
        things.RemoveWhere(thing => !thing.IsAlive());
        Lifted = Map.DraggedObject;
        Draw();
    }
}
