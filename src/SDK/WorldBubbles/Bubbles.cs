namespace Tervik.SDK.WorldBubbles;

/// <summary>Floats bubbles over the things of the scene: where they stand, how large they are and from which templates they are made.</summary>
public sealed partial class Bubbles : Component, IChecked
{
    public const string ArgumentBubbleIndex = "i";
    public const string ArgumentBubbleCount = "C";
    public const string ArgumentBubblePosition = "pos";
    public const string BubbleNodeName = "bubble node";

    /// <summary>Seconds between bubbles that leave one after the other.</summary>
    internal const float HidePause = 0.1f;

    const float ScaleWhenNear = 0.8f;
    const float ScaleByZoom = 1.4f;

    /// <summary>How far a node stands above a thing whose height is known.</summary>
    const float Clearance = 0.2f;

    static readonly Dictionary<(int Index, int Count), (Vector2 Position, float Angle)> cachedBubblePositions = [];
    static Bubbles? _instance;

    /// <summary>The place of a bubble along the arc, 0 in the middle.</summary>
    [Designer] Expression bubblePos = new("i - ( C - 1 ) * 0.5");

    [Designer] Expression bubbleX = new("sin(pos * PI/9) * 2");
    [Designer] Expression bubbleY = new("(cos(pos * PI/9) - 1) * 2");

    /// <summary>In degrees.</summary>
    [Designer] Expression bubbleRotation = new("pos * 20");

    [Designer] float BubbleScale = 1;

    /// <summary>Where bubbles float over a thing of unknown height.</summary>
    [Designer] Vector3 defaultBubbleNodePosition = new(0, 2.65f, 0);

    /// <summary>How much of the screen's upper edge belongs to counters, in units of the interface. Bubbles step down from there.</summary>
    [Designer(Min = 0)] float headroom;

    /// <summary>The part of the interface with which the bubbles are hidden.</summary>
    [Designer] string guiGroup = "Bubbles";

    static Bubbles() => Statics.OnReset(() =>
    {
        cachedBubblePositions.Clear();
        (_instance, prefabsDictionary, ModifyBubbleScale) = (null, null, null);
    });

    public delegate void ScaleModifier(ref float scale);

    public static event ScaleModifier? ModifyBubbleScale;

    public static Bubbles? instance => _instance = _instance.OrNull() ?? Scenes.Find<Bubbles>();

    /// <summary>The farther the camera, the larger the bubbles, so that they stay readable.</summary>
    public static float GetBubblesScale
    {
        get
        {
            var zoom = GameCamera.Instance.OrNull()?.zoom ?? 0;
            var scale = (instance?.BubbleScale ?? 1) * (ScaleWhenNear + MathF.Max(0, zoom) * ScaleByZoom);
            ModifyBubbleScale?.Invoke(ref scale);
            return scale;
        }
    }

    /// <summary>In pixels.</summary>
    internal static float Headroom => (instance?.headroom ?? 0) * (GUIManager.Canvas.OrNull()?.PixelsPerUnit ?? 1);

    /// <summary>Where a bubble stands in its group, and how far it leans.</summary>
    public static void CalculateBubblePosition(int _index, int _count, out Vector2 _pos, out float _angle)
    {
        if (!cachedBubblePositions.TryGetValue((_index, _count), out var place) && instance is { } bubbles)
            cachedBubblePositions.Add((_index, _count), place = bubbles.Calculate(_index, _count));
        (_pos, _angle) = place;
    }

    /// <summary>The node over a thing, made when there is none.</summary>
    public static BubbleNode? GetBubbleNode(Transform? _root)
    {
        if (instance is not { } bubbles)
            return null;
        var height = _root.OrNull()?.Get<ISizeDefine>()?.Size.Y ?? 0;
        return GetBubbleNode(_root, height > 0 ? new(0, height + Clearance, 0) : bubbles.defaultBubbleNodePosition);
    }

    /// <inheritdoc cref="GetBubbleNode(Transform)"/>
    public static BubbleNode? GetBubbleNode(IObjectGetter? _root)
    {
        var root = _root?.GetGameObject()?.Transform;
        return _root is ISizeDefine sized ? GetBubbleNode(root, new(0, sized.Size.Y + Clearance, 0)) : GetBubbleNode(root);
    }

    /// <inheritdoc cref="GetBubbleNode(Transform)"/>
    /// <param name="_position">How far from the thing a new node stands, in the world.</param>
    public static BubbleNode? GetBubbleNode(Transform? _root, Vector3 _position)
    {
        if (!_root.IsAlive())
            return null;
        var anchor = _root.Name == BubbleNodeName ? _root : _root.FindChild(BubbleNodeName);
        if (anchor?.Get<BubbleNode>() is { } known)
            return known;
        if (anchor == null)
        {
            anchor = new SceneObject(BubbleNodeName, _root).Transform;
            if (_root.Scale.LengthSquared() > 0.001f)
                anchor.Position = _root.Position + _position;
            else
                anchor.LocalPosition = _position;
        }
        return anchor.SceneObject.Add<BubbleNode>();
    }

    /// <summary>Puts bubbles that exist already into a new group of a name. What was in a group of that name goes.</summary>
    public static BubbleGroup? ShowCustom(BubbleNode? _root, string? _name, params Bubble[]? _bubbles)
    {
        if (!_root.IsAlive() || _bubbles == null)
            return null;
        var group = _root.GroupAdd(_name, 0, true);
        foreach (var bubble in _bubbles)
            group.AddExisting(bubble);
        return group;
    }

    /// <inheritdoc cref="ShowCustom(BubbleNode, string, Bubble[])"/>
    public static BubbleGroup? ShowCustom(Transform? _root, string? _name, params Bubble[]? _bubbles) =>
        ShowCustom(GetBubbleNode(_root), _name, _bubbles);

    /// <summary>The group of a name, if there is one.</summary>
    public static BubbleGroup? Get(BubbleNode? _node, string? _name) => _node.OrNull()?.GroupFind(_name);

    /// <inheritdoc cref="Get(BubbleNode, string)"/>
    public static BubbleGroup? Get(Transform? _root, string? _name) => Get(GetBubbleNode(_root), _name);

    /// <summary>Removes the group that can be seen over a thing.</summary>
    public static void Hide(Transform? _root) => GetBubbleNode(_root)?.GroupRemove();

    /// <summary>Removes a group after some seconds.</summary>
    public static void Hide(BubbleGroup? _group, float _time) => _group.OrNull()?.RemoveGroup(_time, HidePause);

    public static void Hide(BubbleNode? _root, string? _name, float _time) => Hide(Get(_root, _name), _time);

    public static void Hide(Transform? _root, string? _name, float _time) => Hide(Get(_root, _name), _time);

    /// <summary>Stops the routines of the node itself; those of its groups and bubbles go on.</summary>
    public static void StopNodeRoutines(BubbleNode? _root) => _root.OrNull()?.StopRoutines();

    /// <inheritdoc cref="StopNodeRoutines(BubbleNode)"/>
    public static void StopNodeRoutines(Transform? _root) => StopNodeRoutines(GetBubbleNode(_root));

    /// <summary>Removes every group over a thing.</summary>
    public static void HideAll(BubbleNode? _root) => _root.OrNull()?.GroupRemoveAll(0, HidePause);

    /// <inheritdoc cref="HideAll(BubbleNode)"/>
    public static void HideAll(Transform? _root) => HideAll(GetBubbleNode(_root));

    /// <summary>The bubbles of a class over a thing, in all groups or only in the one that can be seen.</summary>
    public static List<T> GetBubbles<T>(BubbleNode? _node, bool _onlyVisible) where T : Bubble
    {
        if (!_node.IsAlive())
            return [];
        return _onlyVisible ? _node.groupActive?.GetBubbles<T>() ?? [] : [.. _node.SelectMany(group => group.GetBubbles<T>())];
    }

    /// <inheritdoc cref="GetBubbles{T}(BubbleNode, bool)"/>
    public static List<T> GetBubbles<T>(Transform? _root, bool _onlyVisible) where T : Bubble => GetBubbles<T>(GetBubbleNode(_root), _onlyVisible);

    public static Sprite? GetSprite(Icons? _icon) => IconManager.Get(_icon);

    protected override void OnWake()
    {
        _instance = this;
        GUIManager.OnUIVisibilityChanged += OnUIVisibilityChanged;
    }

    protected override void OnDestroy() => GUIManager.OnUIVisibilityChanged -= OnUIVisibilityChanged;

    void OnUIVisibilityChanged(string part, bool isVisible)
    {
        if (part == guiGroup)
            BubbleNode.SetGlobalHidden(!isVisible);
    }

    (Vector2, float) Calculate(int index, int count)
    {
        var (i, all) = (new Expression.Arg(ArgumentBubbleIndex, index), new Expression.Arg(ArgumentBubbleCount, count));
        var place = new Expression.Arg(ArgumentBubblePosition, bubblePos.Evaluate(i, all));
        return (new(Evaluate(bubbleX), Evaluate(bubbleY)), Evaluate(bubbleRotation));

        float Evaluate(Expression formula) => (float)formula.Evaluate(i, all, place);
    }
}
