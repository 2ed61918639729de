/*
 * Keeps the idle copies of one template on a stack, from which Pool takes one to hand out and to
 * which it returns one after moving it under its store.
 */
namespace Tervik.Engine.Pools;

/// <summary>The copies of one template that wait in a pool.</summary>
sealed class PoolShelf(Pool pool, SceneObject template)
{
    readonly Stack<SceneObject> waiting = [];

    public Pool Pool => pool;
    public SceneObject Template => template;

    public void Fill(int count)
    {
        // Counts only waiting copies, not those handed out: with 3 waiting, a count of 5 makes 2
        // more.
        while (waiting.Count < count)
            waiting.Push(Make());
    }

    public SceneObject Take()
    {
        // Copies destroyed while they waited are dropped here.
        while (waiting.TryPop(out var copy))
            if (copy.IsAlive())
                return Tidy(copy);
        return Make();
    }

    public void Put(SceneObject copy) => waiting.Push(copy);

    SceneObject Make()
    {
        var copy = template.Copy(pool.Store);
        // Pool.Despawn finds its way back to this shelf through this component.
        copy.Add<PooledCopy>().Shelf = this;
        return copy;
    }

    /// <summary>Undoes what its last user did to the place and size.</summary>
    SceneObject Tidy(SceneObject copy)
    {
        // The copy still lies under the inactive store, so switching it on wakes nothing yet.
        copy.IsOn = template.IsOn;
        if (copy.Rect is { } rect && template.Rect is { } model)
        {
            (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (model.AnchorMin, model.AnchorMax, model.Pivot);
            (rect.SizeDelta, rect.AnchoredPosition) = (model.SizeDelta, model.AnchoredPosition);
        }
        else
            copy.Transform.LocalPosition = template.Transform.LocalPosition;
        copy.Transform.LocalRotation = template.Transform.LocalRotation;
        copy.Transform.LocalScale = template.Transform.LocalScale;
        return copy;
    }
}
