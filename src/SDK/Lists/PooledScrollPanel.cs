namespace Tervik.SDK.Lists;

/// <summary>A scrolling list that has views only for the rows in sight, however long it is.</summary>
public partial class PooledScrollPanel : Component
{
    /// <summary>The way in which the list fills.</summary>
    public enum ContentDirection { Down, Up, Right, Left }

    public enum Alignment { Left, Center, Right }

    readonly List<ItemLink> elements = [];
    readonly Stack<IPooledScrollPanelItem> prefabsPool = [];
    int top = -1;
    int bottom = -1;

    [Designer] public ScrollView Scroller { get; set; } = null!;

    /// <summary>The template of a row's view, with an <see cref="IPooledScrollPanelItem"/>.</summary>
    [Designer] public SceneObject ElementPrefab { get; set; } = null!;

    /// <summary>What stands before the rows, one in each place.</summary>
    [Designer] public SceneObject[] ForcedItems { get; set; } = [];

    [Designer] public ContentDirection Direction { get; set; } = ContentDirection.Up;

    /// <summary>On which side the rows of a line begin.</summary>
    [Designer] public Alignment Align { get; set; } = Alignment.Center;

    /// <summary>Rows side by side in a line.</summary>
    [Designer] public int numColumns { get; set; } = 1;

    /// <summary>How many lines later the views begin, and end, than what is in sight.</summary>
    [Designer] public Vector2 ViewSizeOffsets { get; set; }

    /// <summary>Content that fits is centred and can't be scrolled.</summary>
    [Designer] public bool CenterOnSmallContent { get; set; }

    /// <summary>Seconds from one view to the next as they appear; all at once if negative.</summary>
    [Designer] public float ShowTimeout { get; set; } = -1;

    /// <summary>A view has got its data and can be seen.</summary>
    public event Action<IPooledScrollPanelItem>? OnItemShow;

    /// <summary>A view has left and is free for another row.</summary>
    public event Action<IPooledScrollPanelItem>? OnItemHide;

    /// <summary>Shows new rows.</summary>
    public virtual void Set<T>(IList<T> _data, bool _resetScroll)
    {
        Clear();
        foreach (var data in _data)
            elements.Add(new() { Data = data });
        UpdateContentSize();
        Scroller.IsEnabled = true;
        if (_resetScroll)
            ScrollToStart();
        else
            OnViewMove();
    }

    /// <summary>Shows other rows and keeps the views of those that were there before.</summary>
    public void Replace<T>(IList<T> _data)
    {
        var lasting = new HashSet<object>();
        foreach (var data in _data)
            if (data != null)
                lasting.Add(data);
        var views = new Dictionary<object, IPooledScrollPanelItem>();
        for (var i = elements.Count - 1; i >= 0; i--)
            if (elements[i] is { Data: { } data, Visual: { } view } && lasting.Contains(data) && views.TryAdd(data, view))
                elements[i].Visual = null;
        Empty();
        foreach (var data in _data)
            elements.Add(new() { Data = data, Visual = data != null && views.Remove(data, out var view) ? view : null });
        UpdateContentSize();
        ResetPositions();
        (top, bottom) = (0, elements.Count - 1);
        OnViewMove();
    }

    public void Add(object _data)
    {
        AddNoCheck(_data);
        CheckVisibility();
    }

    /// <summary>Adds a row without looking whether it is in sight.</summary>
    public void AddNoCheck(object _data)
    {
        elements.Add(new() { Data = _data });
        UpdateContentSize();
    }

    public void Remove(object _data)
    {
        if (!RemoveNoCheck(_data))
            return;
        UpdateContentSize();
        CheckVisibility();
        ResetPositions();
    }

    public bool RemoveNoCheck(object _data) => RemoveNoCheck(elements.FindLastIndex(row => row.Data != null && row.Data.Equals(_data)));

    /// <summary>Removes a row; the views of later rows stay where they are until <see cref="ResetPositions"/>.</summary>
    public bool RemoveNoCheck(int _index)
    {
        if (!ExList.IsInRange(elements, _index))
            return false;
        Hide(_index);
        elements.RemoveAt(_index);
        for (var i = 0; i < showElements.Count; i++)
            if (showElements[i] > _index)
                showElements[i]--;
        if (_index < top)
            top--;
        if (_index <= bottom)
            bottom--;
        return true;
    }

    public void Clear()
    {
        Empty();
        foreach (var forced in ForcedItems)
            elements.Add(new() { Forced = forced });
    }

    /// <summary>The data of every row; null for what stands before them.</summary>
    public List<object?> GetDataList() => elements.ConvertAll(row => row.Data);

    void Empty()
    {
        showElements.Clear();
        for (var i = elements.Count - 1; i >= 0; i--)
            Hide(i);
        elements.Clear();
        (top, bottom) = (-1, -1);
    }

    /// <summary>A row and, while it is in sight, what shows it.</summary>
    sealed class ItemLink
    {
        public object? Data { get; set; }
        public IPooledScrollPanelItem? Visual { get; set; }

        /// <summary>The designer's own object in this place.</summary>
        public SceneObject? Forced { get; init; }
    }
}
