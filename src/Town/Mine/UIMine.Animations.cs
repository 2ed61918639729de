/*
 * Turns the mine's events into a queue of animations, so that a hit, which the mine works out at
 * once, is seen step by step. The handlers add elements through AddAnimation, which keeps the
 * queue in order of priority and starts PlayAnimationRoutine; that takes them from the front until
 * none is left. As they play later than the event, handlers copy beforehand what may have changed
 * by then.
 */
namespace Tervik.Town.Mine;

// What the mine does, shown one after the other.
partial class UIMine
{
    /// <summary>What a hit does comes first, then the shaft rests, then ores fall.</summary>
    const int HitPriority = 100, RestPriority = 101, FallPriority = 102;

    readonly List<AnimationQueueElement> animationQueue = [];
    Routine? animationRoutine;

    /// <summary>Something that is still to be shown, in an instant or over some time.</summary>
    /// <param name="Reference">Only one thing with the same waits at a time.</param>
    sealed record AnimationQueueElement(int Priority, Action? Action, Func<IEnumerator>? Function, object? Reference);

    void AddAnimation(Action action, int priority = HitPriority, object? reference = null) => AddAnimation(new(priority, action, null, reference));

    void AddAnimation(Func<IEnumerator> function, int priority = HitPriority, object? reference = null) => AddAnimation(new(priority, null, function, reference));

    void AddAnimation(AnimationQueueElement element)
    {
        // A second fall of an ore whose first still waits is dropped, yet nothing is lost: the
        // waiting one keeps its start and reads ore.Y when it plays. Falls from 3 to 5 and from 5
        // to 6 show as one from 3 to 6.
        if (element.Reference != null && animationQueue.Exists(waiting => waiting.Reference == element.Reference))
            return;
        // Goes behind the last element with the same or a lower number, so equals keep their
        // order: 100 added to 100, 101, 102 lands at index 1. With none such, -1 + 1 puts it in
        // front.
        animationQueue.Insert(animationQueue.FindLastIndex(waiting => waiting.Priority <= element.Priority) + 1, element);
        if (IsInteractable)
            animationRoutine = Run(PlayAnimationRoutine());
    }

    IEnumerator PlayAnimationRoutine()
    {
        // Until everything is in the queue that belongs together.
        yield return null;
        yield return null;
        while (animationQueue.Count > 0)
        {
            var next = animationQueue[0];
            // Taken out before it plays, so that another with the same reference can be queued
            // meanwhile.
            animationQueue.RemoveAt(0);
            next.Action?.Invoke();
            if (next.Function != null)
                yield return next.Function();
        }
    }

    void StopAnimations()
    {
        this.StopCoroutine(ref animationRoutine);
        animationQueue.Clear();
    }

    void OnToolUsed(EntityMineSettings.ToolLogic tool, EntityMine.Tile tile, IReadOnlyList<EntityMine.Tile> targets)
    {
        FloatingGUI.Hide(this);
        // Nothing flies from what is open already.
        var blocks = targets.Where(target => target.IsBreakable).ToList();
        // The blocks are picked before the mine takes their strength; later, those that burst
        // would be missing.
        AddAnimation(() => UIMineToolAnimation.PlayAnimation(this, tile, tool, blocks));
    }

    void OnTilesModified(IReadOnlyList<EntityMine.Tile> modified) => AddAnimation(() =>
    {
        foreach (var tile in FindAround(modified, EntityMine.Tile.Dir4))
            tile.RefreshBlock();
    });

    void OnTileVisibilityChanged(IReadOnlyList<EntityMine.Tile> changed) => AddAnimation(() =>
    {
        foreach (var tile in FindAround(changed, EntityMine.Tile.Dir8))
        {
            tile.RefreshShadowMask();
            tile.RefreshOre();
        }
    });

    void OnOreMined(EntityMine.Tile tile, EntityMine.OreItem ore)
    {
        // MoveOres can change ore.Y before this plays, but the ore must appear in the block it
        // came from.
        var (x, y) = (ore.X, ore.Y);
        AddAnimation(() => OreCreate(ore, x, y));
    }

    void OnOreGathered(EntityMine.OreItem ore) => AddAnimation(() => GatherAnim(ore));

    void OnOreMoved(EntityMine.OreItem ore, int previous) => AddAnimation(() => OreMovedRoutine(ore, previous), FallPriority, ore);

    void OnLineAdded(IReadOnlyList<EntityMine.Tile> line, int depth)
    {
        var (row, top) = (Target!.Tiles[Rows - 1], Target.Local2Global(0));
        // If a second row comes while these wait, its start and stop are dropped and its scroll
        // goes in before the waiting stop, so dust and sound last through both.
        AddAnimation(StartDescending, HitPriority, nameof(StartDescending));
        AddAnimation(() => OnLineAddedRoutine(row, depth, top));
        AddAnimation(StopDescending, RestPriority, nameof(StopDescending));
    }

    IEnumerator GatherAnim(EntityMine.OreItem ore)
    {
        if (ores.Find(shown => shown.Target == ore) is not { } item)
            yield break;
        ores.Remove(item);
        item.PlayGather(Box);
        yield return Wait.Seconds(GatherPause);
    }

    IEnumerator OreMovedRoutine(EntityMine.OreItem ore, int previous)
    {
        if (ores.Find(shown => shown.Target == ore) is { } item)
            yield return item.Move(PlaceOf(ore.X, previous), PlaceOf(ore.X, ore.Y), FallTime * (1 + Math.Abs(ore.Y - previous)));
    }

    void StartDescending()
    {
        dustParticles.Play();
        descendSound?.Stop(0);
        descendSound = Sound.Play("MineDescend");
    }

    void StopDescending()
    {
        dustParticles.Stop();
        descendSound?.Stop(SoundFadeOut);
        descendSound = null;
    }

    /// <summary>The rows move up by one, and the picture at first back by as much, so that it can follow slowly.</summary>
    IEnumerator OnLineAddedRoutine(EntityMine.Tile[] row, int depth, int top)
    {
        var start = scroller.AnchoredPosition - new Vector2(0, tileSize.Y);
        // Collected before NextLine overwrites row 0, and given up only after the scroll, during
        // which they still move out.
        var leaving = Enumerable.Range(0, Columns).Select(x => tiles[x, 0]!).ToList();
        NextLine(row, top);
        for (var t = 0f; t < 1; t += ScrollSpeed * Time.Delta)
        {
            scroller.AnchoredPosition = Vector2.Lerp(start, restPlace, t) + shake * new Vector2(Chance.Range(-1f, 1f), Chance.Range(-1f, 1f));
            yield return null;
        }
        // The loop ends without drawing t = 1 and leaves a shake behind, so the exact place is set
        // here.
        scroller.AnchoredPosition = restPlace;
        depthCounter.Value = $"{depth}";
        leaving.ForEach(TilePush);
    }

    void NextLine(EntityMine.Tile[] row, int top)
    {
        // Rows are then copied from the top down, so that each is read before it is overwritten.
        local2global = top;
        for (var y = 1; y < Rows; y++)
            for (var x = 0; x < Columns; x++)
                tiles[x, y - 1] = tiles[x, y];
        foreach (var moved in layout.Children.Concat(oresLayout.Children))
            moved.LocalPosition += new Vector3(0, tileSize.Y, 0);
        AddRow(row, Rows - 1);
        // A rock may have become passable.
        activeTiles.ForEach(tile => tile.RefreshBlock());
        SortTiles();
    }
}
