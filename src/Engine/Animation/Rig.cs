namespace Tervik.Engine.Animation;

/// <summary>The parts of an object that clips move, found by name, and the blend of all clips that play on it.</summary>
sealed class Rig(SceneObject root)
{
    readonly Dictionary<AnimationClip, (int Joint, PartMotion Motion, Channels Channels)[]> bound = [];
    readonly Dictionary<SceneObject, int> indices = [];
    Joint[] joints = [];
    Renderer[]? renderers;

    /// <summary>Adds a clip to what the next <see cref="Apply"/> shows. All weights together should make 1.</summary>
    public void Add(AnimationClip clip, float time, float weight)
    {
        if (!bound.TryGetValue(clip, out var parts))
            bound.Add(clip, parts = Bind(clip));
        foreach (var (joint, motion, channels) in parts)
            joints[joint].Add(motion, channels, time, weight);
    }

    /// <summary>Parts came or went, so that they have to be looked for anew.</summary>
    public bool IsStale { get; set; }

    /// <summary>Whether nobody sees it move; then a component is to be woken when that changes. What isn't drawn in the world always counts as seen.</summary>
    public bool IsHidden(Component sleeper)
    {
        renderers ??= [.. root.GetAllInChildren<Renderer>(true)];
        foreach (var renderer in renderers)
            if (renderer.IsInSight)
                return false;
        foreach (var renderer in renderers)
            renderer.WakeWhenSeen(sleeper);
        return renderers.Length > 0;
    }

    /// <summary>Shows what was added since the last time and puts to rest what was not.</summary>
    public void Apply()
    {
        var isStale = IsStale;
        for (var i = 0; i < joints.Length; i++)
            if (joints[i].IsGone)
                isStale = true;
            else
                joints[i].Apply();
        // Parts that it switches on or off itself are the same parts still.
        IsStale = isStale;
    }

    /// <summary>Lets the object itself stand where it is, whatever it was moved from.</summary>
    public void LeaveRoot()
    {
        if (indices.TryGetValue(root, out var index))
            joints[index].LeavePlace();
    }

    /// <summary>Looks for the parts anew if that is needed, to be called before clips are added. Returns whether it was.</summary>
    public bool Refresh()
    {
        if (!IsStale)
            return false;
        // With nothing added this puts all parts to rest, and so they are found.
        Apply();
        bound.Clear();
        indices.Clear();
        joints = [];
        renderers = null;
        IsStale = false;
        return true;
    }

    (int, PartMotion, Channels)[] Bind(AnimationClip clip)
    {
        var parts = new List<(int, PartMotion, Channels)>();
        foreach (var (path, motion) in clip.Parts)
            if ((root.Find(path) ?? FindBelow(root, path)) is { } target)
                parts.Add((IndexOf(target), motion, motion.Channels));
        return [.. parts];
    }

    int IndexOf(SceneObject target)
    {
        if (indices.TryGetValue(target, out var index))
            return index;
        indices.Add(target, index = joints.Length);
        joints = [.. joints, new(target, target == root)];
        return index;
    }

    static SceneObject? FindBelow(SceneObject above, string name)
    {
        foreach (var child in above.Transform.Children)
            if ((child.SceneObject.Name == name ? child.SceneObject : FindBelow(child.SceneObject, name)) is { } found)
                return found;
        return null;
    }
}
