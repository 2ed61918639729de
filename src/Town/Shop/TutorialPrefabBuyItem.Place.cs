/*
 * Keeps an anchor at the preferred place and hangs a faint copy of the building's model on it. The
 * lesson makes the anchor when it begins, moves it once a building site is placed, and drops it at
 * the end. The steps show or hide the copy through ShowPosition. Without an anchor, moving and
 * showing do nothing, while SnapToAnchor goes by the preferred place itself.
 */
namespace Tervik.Town.Shop;

// The place where the building should stand, with a faint picture of it.
partial class TutorialPrefabBuyItem
{
    const float GhostAlpha = 0.2f;

    /// <summary>How near to its place a building snaps there, as a part of its size.</summary>
    const float SnapReach = 0.75f;
    const int SearchRadius = 8;

    [Designer] bool UsePreferedPosition { get; set; }
    [Designer] Vector3 PreferedPosition { get; set; }

    /// <summary>Where the picture stands.</summary>
    [Designer] Transform? preferedPositionTrans;

    void MakeAnchor()
    {
        // An anchor that is still alive is kept, so there is one at most.
        if (!UsePreferedPosition || preferedPositionTrans.IsAlive())
            return;
        preferedPositionTrans = new SceneObject("temp").Transform;
        MoveAnchor(null);
    }

    void DropAnchor()
    {
        preferedPositionTrans.OrNull()?.SceneObject.Destroy();
        preferedPositionTrans = null;
    }

    void MoveAnchor(EntityBuilder? site)
    {
        if (preferedPositionTrans == null)
            return;
        // With a site, its own map object is used to look for free room around the place; before
        // that, only the size of the definition is known and the place is snapped to the grid.
        if (site?.MapObject is { } thing)
        {
            Map.FindFreeSpace(thing, PreferedPosition, out var free, SearchRadius);
            preferedPositionTrans.Position = free;
        }
        else
            preferedPositionTrans.Position = Map.SnapToNavGrid(PreferedPosition, Entity.Size, false);
    }

    void ShowPosition(bool _isVisible)
    {
        if (preferedPositionTrans is not { } anchor)
            return;
        // One copy at most hangs on the anchor, so showing it repeatedly is harmless, and hiding
        // it leaves the anchor for the hand to point at.
        if (!_isVisible)
            anchor.Children.FirstOrDefault()?.SceneObject.DestroyNow();
        else if (anchor.Children.Count == 0 && Entity.prefab?.Root.Transform.Children.FirstOrDefault() is { } model)
            MakeGhost(model.SceneObject.Copy(anchor));
    }

    /// <summary>The model alone, since the rest of a view belongs to the map.</summary>
    static void MakeGhost(SceneObject ghost)
    {
        // Parts that are switched off are included, so that one turned on later doesn't move or
        // stand out either.
        foreach (var animator in ghost.GetAllInChildren<Animator>(withInactive: true))
            animator.IsEnabled = false;
        foreach (var particles in ghost.GetAllInChildren<ParticleSystem>(withInactive: true))
            particles.SceneObject.IsOn = false;
        foreach (var renderer in ghost.GetAllInChildren<Renderer>(withInactive: true))
            renderer.Color = renderer.Color with { A = GhostAlpha };
    }

    void SnapToAnchor(EntityBase target)
    {
        if (!UsePreferedPosition || target.GetViewComponent<MapObject>() is not { } thing)
            return;
        // Height is left out of the size. A ground of 2 by 2 has a diagonal of about 2.83, which
        // gives a reach of about 2.12.
        var reach = SnapReach * thing.Size.SetY(0).Length();
        if (Vector3.Distance(PreferedPosition, target.ViewObjectWorldPosition) <= reach && Map.FindFreeSpace(thing, PreferedPosition, out var free, -1))
        {
            target.ViewObjectWorldPosition = free;
            thing.ApplyToMap();
        }
    }
}
