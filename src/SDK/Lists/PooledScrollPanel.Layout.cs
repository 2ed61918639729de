/*
 * Works out where rows stand and which of them are in sight. CalculateValues turns the direction,
 * alignment and template into unit vectors and sizes, once, before anything else here is used.
 * UpdateContentSize must follow each change of the rows, since scrolling and RowsInSight rely on
 * contentSize. A scroll movement then passes through OnViewMove, which sets scrolled and calls
 * CheckVisibility to hand out the views.
 */
namespace Tervik.SDK.Lists;

// Lengths here have x along the way in which the list fills and y across it.
partial class PooledScrollPanel
{
    Vector2 contentSize;
    Vector2 elementSize;
    /// <summary>
    /// In shares of an element, not in units of length; ResetPosition multiplies it by elementSize.
    /// </summary>
    Vector2 offset;
    Vector2 contentDirectionX;
    Vector2 contentDirectionY;

    /// <summary>How much of the content is out of sight before the view.</summary>
    float scrolled;

    bool isMeasured;

    RectTransform Content => Scroller.Content!;

    float viewSizeX => MathF.Max(0, Along(Scroller.View.Size));

    /// <summary>
    /// Measures once, so a Direction, Align or template size changed afterwards isn't picked up
    /// here.
    /// </summary>
    protected void EnsureMeasured()
    {
        if (!isMeasured)
            CalculateValues();
        isMeasured = true;
    }

    protected virtual void CalculateValues()
    {
        (contentDirectionX, contentDirectionY) = Direction switch
        {
            ContentDirection.Down => (-Vector2.UnitY, AcrossWhenUpright),
            ContentDirection.Up => (Vector2.UnitY, AcrossWhenUpright),
            ContentDirection.Right => (Vector2.UnitX, AcrossWhenLying),
            _ => (-Vector2.UnitX, AcrossWhenLying),
        };
        // The directions must be set by now, as Along and Across choose their axis by
        // contentDirectionX.
        var template = ElementPrefab.Rect!;
        elementSize = new(Along(template.Size), Across(template.Size));
        // The distance from anchor to pivot: with the anchor at 1 and the pivot at 0.5, the first
        // view stands half an element in from the edge.
        var way = Vector2.Abs(template.AnchorMin - template.Pivot);
        offset = new(Along(way), Across(way));
    }

    protected virtual Vector2 CalculateContentSize() => new(Lines * elementSize.X, numColumns * elementSize.Y);

    /// <summary>The line of a row and its place there.</summary>
    protected virtual (int Row, int Column) GetElementPosition(int _index) => (_index / numColumns, _index % numColumns);

    public virtual void ScrollTo(int _index)
    {
        EnsureMeasured();
        var way = Math.Clamp(GetElementPosition(_index).Row * elementSize.X, 0, MathF.Max(0, contentSize.X - viewSizeX));
        Content.AnchoredPosition = -contentDirectionX * way;
        Scroller.Velocity = Vector2.Zero;
        OnViewMove();
    }

    /// <summary>Scrolls to the first row that fits.</summary>
    public void ScrollTo<T>(Func<T, bool> _match)
    {
        if (IndexOf(_match) is >= 0 and var index)
            ScrollTo(index);
    }

    public void ScrollTo<T>(T _element) where T : class => ScrollTo<T>(data => ReferenceEquals(data, _element));

    /// <summary>The view of the first row that fits and has one. If need be the panel scrolls there.</summary>
    public IPooledScrollPanelItem? Find<T>(Func<T, bool> _match, bool _forced)
    {
        // Unless forced, only rows that already have a view are searched.
        var index = IndexOf(_match, withView: !_forced);
        if (index < 0)
            return null;
        if (_forced)
        {
            ScrollTo(index);
            // With a ShowTimeout of 0 or more, ScrollTo has only queued the row. It leaves the
            // queue and is shown now, so that there is a view to return.
            showElements.Remove(index);
            Show(index);
        }
        return elements[index].Visual;
    }

    /// <summary>Gives every view the place of its row.</summary>
    public void ResetPositions()
    {
        for (var i = elements.Count - 1; i >= 0; i--)
            if (elements[i].Visual is { } view)
                ResetPosition(view, i);
    }

    protected void OnViewMove() => OnViewMove(Scroller.NormalizedPosition);

    protected virtual void OnViewMove(Vector2 _newPos)
    {
        // Down and Left start at the normalized position 1, the others at 0. For Down with content
        // 500, view 200 and position 0.25, the share is 0.75 and scrolled is 225.
        var share = Direction is ContentDirection.Down or ContentDirection.Left ? 1 - Along(_newPos) : Along(_newPos);
        scrolled = share * MathF.Max(0, contentSize.X - viewSizeX);
        CheckVisibility();
    }

    (int First, int Last) RowsInSight()
    {
        // Takes in all rows when everything fits, and avoids dividing by an element size of 0. An
        // empty list gives (0, -1), a range that loops pass over.
        if (contentSize.X <= viewSizeX || elementSize.X <= 0)
            return (0, elements.Count - 1);
        var first = (int)MathF.Floor(scrolled / elementSize.X + ViewSizeOffsets.X);
        var last = (int)MathF.Floor((scrolled + viewSizeX) / elementSize.X + ViewSizeOffsets.Y);
        return (Math.Clamp(first * numColumns, 0, elements.Count - 1), Math.Clamp((last + 1) * numColumns - 1, 0, elements.Count - 1));
    }

    void ResetPosition(IPooledScrollPanelItem view, int index)
    {
        var (row, column) = GetElementPosition(index);
        ((RectTransform)view.Transform).AnchoredPosition =
            contentDirectionX * ((row + offset.X) * elementSize.X) + contentDirectionY * ((column + offset.Y) * elementSize.Y);
    }

    void UpdateContentSize()
    {
        EnsureMeasured();
        contentSize = CalculateContentSize();
        Content.Size = IsUpright ? new(contentSize.Y, contentSize.X) : contentSize;
    }

    void ScrollToStart()
    {
        Scroller.IsEnabled = !CenterOnSmallContent || contentSize.X > viewSizeX;
        ScrollTo(0);
        // Has to come after ScrollTo, which puts the content at the start. Content of 120 in a
        // view of 200 is moved 40 along its direction.
        if (!Scroller.IsEnabled)
            Content.AnchoredPosition = contentDirectionX * (viewSizeX - contentSize.X) / 2;
    }

    /// <summary>Content that was centred may not fit any more.</summary>
    protected override void OnResized()
    {
        if (!Scroller.IsEnabled)
            ScrollToStart();
    }

    /// <summary>
    /// Forced items have null data, so they never match.
    /// </summary>
    int IndexOf<T>(Func<T, bool> match, bool withView = false) =>
        elements.FindIndex(row => row.Data is T data && (!withView || row.Visual != null) && match(data));

    bool IsUpright => contentDirectionX.X == 0;
    /// <summary>
    /// Rounds up, so 7 rows in 3 columns make 3 lines. numColumns must be at least 1.
    /// </summary>
    int Lines => (elements.Count + numColumns - 1) / numColumns;
    /// <summary>
    /// Center is treated like Left here, but like Right in a lying list.
    /// </summary>
    Vector2 AcrossWhenUpright => Align == Alignment.Right ? -Vector2.UnitX : Vector2.UnitX;
    Vector2 AcrossWhenLying => Align == Alignment.Left ? Vector2.UnitY : -Vector2.UnitY;

    float Along(Vector2 lengths) => IsUpright ? lengths.Y : lengths.X;
    float Across(Vector2 lengths) => IsUpright ? lengths.X : lengths.Y;
}
