namespace Tervik.SDK.WorldBubbles;

/// <summary>The place over a thing where its bubbles float. It holds groups of them and shows the most important one.</summary>
public sealed class BubbleNode : Component, IEnumerable<BubbleGroup>
{
    static readonly object nullKey = new();
    static readonly List<BubbleNode> existingNode = [];
    static bool isGlobalHidden;

    /// <summary>In the order in which they came.</summary>
    readonly List<BubbleGroup> groups = [];

    static BubbleNode() => Statics.OnReset(() =>
    {
        existingNode.Clear();
        isGlobalHidden = false;
    });

    /// <summary>Raised once, the next time the node is hidden.</summary>
    public event Action? OnHidden;

    /// <summary>Where it floats as long as no counter lies there.</summary>
    Vector3 home;
    bool isMoved;

    /// <summary>Whether it follows somebody who walks about.</summary>
    bool isWalking;

    public int Count => groups.Count;

    Vector3 Home => Transform.Parent!.ToWorld(home);

    /// <summary>Asked in every frame, and so without a list's enumerator.</summary>
    bool IsSeen
    {
        get
        {
            for (var i = 0; i < groupActive?.Count; i++)
                if (groupActive.GetBubbles()[i].IsActive)
                    return true;
            return false;
        }
    }

    public BubbleGroup? this[int _index] => ExList.Get(groups, _index);

    public BubbleGroup this[object? _key, int _priority, bool _recreateIfExists] => GroupAdd(_key, _priority, _recreateIfExists);

    /// <summary>The group that can be seen.</summary>
    public BubbleGroup? groupActive { get; private set; }

    public BubbleGroup? GroupFind(object? _key) => groups.Find(group => group.Key.Equals(_key ?? nullKey));

    /// <summary>The group of a key, made when there is none.</summary>
    /// <param name="_recreateIfExists">Whether one that exists is destroyed for it at once.</param>
    public BubbleGroup GroupAdd(object? _key, int _priority, bool _recreateIfExists)
    {
        if (GroupFind(_key) is { } known)
        {
            if (!_recreateIfExists)
                return known;
            known.RemoveGroupForced();
        }
        var holder = new SceneObject(_key?.ToString() ?? "", Transform) { IsOn = false };
        var group = holder.Add<BubbleGroup>();
        (group.Owner, group.Key, group.Priorty) = (this, _key ?? nullKey, _priority);
        groups.Add(group);
        UpdateVisibility();
        return group;
    }

    public Routine? GroupRemove(object? _key, float _delay, float _animationDelay) => GroupRemove(GroupFind(_key), _delay, _animationDelay);

    public Routine? GroupRemove(BubbleGroup? _group, float _delay, float _animationDelay) => _group?.RemoveGroup(_delay, _animationDelay);

    /// <summary>Removes the group that can be seen.</summary>
    public Routine? GroupRemove() => GroupRemove(groupActive, 0, Bubbles.HidePause);

    /// <summary>Removes every group. Returns the routine of the earliest that takes time.</summary>
    public Routine? GroupRemoveAll(float _delay, float _animationDelay)
    {
        Routine? first = null;
        foreach (var group in groups.AsEnumerable().Reverse().ToList())
            first = group.RemoveGroup(_delay, _animationDelay) ?? first;
        return first;
    }

    /// <summary>Shows the group of the highest priority; of equal ones the latest.</summary>
    public void UpdateVisibility()
    {
        BubbleGroup? best = null;
        foreach (var group in groups)
            if (best == null || group.Priorty >= best.Priorty)
                best = group;
        if (best == groupActive)
            return;
        var before = groupActive.OrNull();
        groupActive = best;
        before?.SceneObject.SetActive(false);
        best?.SceneObject.SetActive(true);
        isWalking = best != null && Transform.GetInParents<WalkAgent>() != null;
    }

    public void SetHidden(bool _isHidden)
    {
        if (_isHidden)
        {
            var listeners = OnHidden;
            OnHidden = null;
            listeners?.Invoke();
        }
        SceneObject.IsOn = !_isHidden;
    }

    /// <summary>Hides or shows all nodes, and those to come.</summary>
    public static void SetGlobalHidden(bool _isHidden)
    {
        isGlobalHidden = _isHidden;
        foreach (var node in existingNode.AsEnumerable().Reverse().ToList())
            if (node.IsAlive())
                node.SetHidden(_isHidden);
    }

    public void UpdateHidden() => SetHidden(isGlobalHidden);

    public IEnumerator<BubbleGroup> GetEnumerator() => groups.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    internal void Forget(BubbleGroup group)
    {
        if (groups.Remove(group))
            UpdateVisibility();
    }

    protected override void OnWake()
    {
        home = Transform.LocalPosition;
        existingNode.Add(this);
        UpdateHidden();
    }

    protected override void OnLateFrame()
    {
        if (groupActive == null || Camera.Main is not { } camera)
            return;
        var aside = isWalking ? FindRoom(camera.Transform) : Vector3.Zero;
        var place = Home + aside;
        var pixels = Screen.Size.Y / (2 * camera.HalfHeight);
        var room = Bubbles.Headroom + groupActive.Height * pixels;
        // All below their thing, they would seem to belong to another one. So they leave the picture together with it.
        var reach = MathF.Max(0, Vector3.Dot(place - Transform.Parent!.Position, camera.Transform.Up) + groupActive.Rise) * pixels;
        var hidden = Math.Clamp(camera.WorldToScreen(place).Y - (Screen.Size.Y - room), 0, reach);
        var moves = hidden > 0 || aside != Vector3.Zero;
        if (!moves && !isMoved)
            return;
        isMoved = moves;
        Transform.Position = place - camera.Transform.Up * (hidden / pixels);
    }

    protected override void OnDestroy() => existingNode.Remove(this);

    /// <summary>How far it steps aside for other bubbles. Those of others who walk do their part, those of houses stay.</summary>
    Vector3 FindRoom(Transform view)
    {
        if (!IsSeen)
            return Vector3.Zero;
        var (own, height) = (Home, groupActive!.Height);
        var aside = Vector3.Zero;
        foreach (var other in existingNode)
        {
            if (other == this || other.groupActive is not { } group || !other.IsActive)
                continue;
            var apart = own - other.Home;
            apart -= view.Forward * Vector3.Dot(apart, view.Forward);
            var (distance, wanted) = (apart.Length(), (height + group.Height) / 2);
            if (distance > 0 && distance < wanted && other.IsSeen)
                aside += Share(apart * (wanted / distance - 1), other, view.Up);
        }
        return aside.Length() > height ? Vector3.Normalize(aside) * height : aside;
    }

    /// <summary>Of two people's bubbles each goes half of the way to the side, but only the upper one up: the lower one would come to lie over whom it belongs to.</summary>
    static Vector3 Share(Vector3 way, BubbleNode other, Vector3 up)
    {
        if (!other.isWalking)
            return way;
        var rise = Vector3.Dot(way, up);
        return (way - up * rise) / 2 + up * MathF.Max(0, rise);
    }
}
