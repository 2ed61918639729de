/*
 * Keeps one running animation per area index in step with whether that area is being cleared.
 * Timer and unlock events all lead to UpdateAreaAnimation, which compares the area's state with
 * the dictionary and starts or ends an animation.
 */
namespace Tervik.SDK.World.Areas;

/// <summary>Has something going on wherever land is being cleared.</summary>
public sealed class ZoneProgressAnimationControl : Component
{
    readonly Dictionary<int, ZoneProgressAnimation> animatedAreas = [];

    [Designer] ZoneProgressAnimation animationPrefab = null!;

    public void UpdateAreaAnimation(Area area)
    {
        // Equal values mean there is nothing to change, so repeated events do no harm. Past this
        // line, an existing entry has to end and a missing one has to start.
        if (area.IsClearing == animatedAreas.ContainsKey(area.Index))
            return;
        if (animatedAreas.Remove(area.Index, out var running))
        {
            running.DestroyAnimated();
            return;
        }
        var made = animationPrefab.SceneObject.Copy(Transform).Get<ZoneProgressAnimation>()!;
        made.Init(area);
        animatedAreas.Add(area.Index, made);
    }

    protected override void OnEnable()
    {
        Area.OnTimerBegin += UpdateAreaAnimation;
        Area.OnTimerEnd += UpdateAreaAnimation;
        Area.OnGlobalUnlocked += OnUnlocked;
        // Catches up with areas whose timers began while nothing was subscribed here.
        foreach (var area in AreaManager.Instance?.AreasInProgress ?? [])
            UpdateAreaAnimation(area);
    }

    protected override void OnDisable()
    {
        Area.OnTimerBegin -= UpdateAreaAnimation;
        Area.OnTimerEnd -= UpdateAreaAnimation;
        Area.OnGlobalUnlocked -= OnUnlocked;
        foreach (var running in animatedAreas.Values)
            running.SceneObject.Destroy();
        animatedAreas.Clear();
    }

    void OnUnlocked(Area area, bool unlocked) => UpdateAreaAnimation(area);
}
