/*
 * Hands a small stock of views round among the rows. CheckVisibility compares the rows in sight
 * with the range from top to bottom of the last check, hides those that left and passes those
 * lacking a view to ShowInTurn, which shows them at once or queues them in showElements for a
 * routine. Show takes a view from the pool through Pull, and Hide gives it back through Push.
 */
namespace Tervik.SDK.Lists;

// Which rows have views, and where the views come from.
partial class PooledScrollPanel
{
    /// <summary>
    /// Numbers of rows waiting for a view. They are positions in elements, so RemoveNoCheck lowers
    /// those behind a removed row.
    /// </summary>
    readonly List<int> showElements = [];
    Routine? showingCoroutine;

    protected override void OnWake()
    {
        EnsureMeasured();
        if (ElementPrefab.Scene == null)
            return;
        // The template is an object of the scene and can serve as the first view.
        ElementPrefab.IsOn = false;
        // Pull doesn't move pooled views to another parent, so the template joins the pool only if
        // it already stands under this panel.
        if (ElementPrefab.Transform.IsUnder(Transform))
            prefabsPool.Push(ElementPrefab.Get<IPooledScrollPanelItem>()!);
    }

    protected override void OnEnable() => Scroller.Moved += OnViewMove;

    protected override void OnDisable()
    {
        // Drops the rows too, not just their views, so after enabling again the data must be set
        // anew.
        Clear();
        Scroller.Moved -= OnViewMove;
    }

    /// <summary>Gives views to the rows in sight and takes them from all others.</summary>
    protected virtual void CheckVisibility()
    {
        var (first, last) = RowsInSight();
        // A view that the player drags stays what it is, and hears of the drag, until he lets go.
        for (var i = top; i <= bottom; i++)
            if (ExList.Get(elements, i)?.Visual is { } view && view.SceneObject == UIEvents.Pointer.Dragged)
                (first, last) = (Math.Min(first, i), Math.Max(last, i));
        // Hiding goes first so that the freed views are in the pool for the rows that come in.
        // From 4–13 to 6–15, the views of 4 and 5 can serve 14 and 15.
        for (var i = top; i <= bottom; i++)
            if (i < first || i > last)
                Hide(i);
        (top, bottom) = (first, last);
        for (var i = first; i <= last; i++)
            if (elements[i].Visual == null)
                ShowInTurn(i);
    }

    void ShowInTurn(int index)
    {
        if (ShowTimeout < 0)
        {
            Show(index);
            return;
        }
        showElements.AddOnce(index);
        if (showingCoroutine is not { IsRunning: true })
            showingCoroutine = this.StartCoroutineSafe(ShowOneByOne());
    }

    IEnumerator ShowOneByOne()
    {
        // A timeout of 0 yields null, so the views still come one per step of the routine.
        var pause = ShowTimeout > 0 ? Wait.Seconds(ShowTimeout) : null;
        while (showElements.Count > 0)
        {
            yield return pause;
            // Rows may have been hidden or cleared during the pause, which empties the queue.
            if (showElements.Count == 0)
                break;
            var index = showElements[0];
            showElements.RemoveAt(0);
            Show(index);
        }
    }

    protected virtual void Show(int _index)
    {
        var row = elements[_index];
        if (row.Forced != null)
            row.Forced.IsOn = true;
        if (row.Forced != null || row.Visual != null)
            return;
        var view = row.Visual = Pull();
        view.Data = row.Data;
        ResetPosition(view, _index);
        view.OnShow();
        OnItemShow?.Invoke(view);
        // The view may have replaced its data. The row keeps the new value for its next showing,
        // because Push clears the view's.
        row.Data = view.Data;
    }

    void Hide(int _index)
    {
        // Lets through the -1 that top and bottom hold while nothing has been shown.
        if (!ExList.IsInRange(elements, _index))
            return;
        showElements.Remove(_index);
        var row = elements[_index];
        if (row.Forced != null)
            row.Forced.IsOn = false;
        Push(row.Visual);
        row.Visual = null;
    }

    IPooledScrollPanelItem Pull()
    {
        // The template is copied only when the pool is empty.
        if (!prefabsPool.TryPop(out var view))
            view = ElementPrefab.Copy(Content).Get<IPooledScrollPanelItem>()
                ?? throw new InvalidOperationException($"\"{ElementPrefab}\" can't show rows of {this}.");
        view.SceneObject.IsOn = true;
        return view;
    }

    void Push(IPooledScrollPanelItem? view)
    {
        if (!view.IsAlive())
            return;
        prefabsPool.Push(view);
        // OnHide and the handlers still find the data in place; it is cleared only after them.
        view.OnHide();
        OnItemHide?.Invoke(view);
        view.Data = null;
        view.SceneObject.IsOn = false;
    }
}
