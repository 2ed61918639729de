/*
 * Shows one ground mark at a time and moves it between things. A tap on a map object leads to
 * ShowHighlight, whose routine first fades out the old mark, then sizes, places and fades in the
 * new one. The next click queues Hide. Whether the sprite's object is on is the shared state: it
 * stays on through the fade-out, and ShowRoutine waits for it to go off.
 */
namespace Tervik.SDK.World;

/// <summary>Marks the ground under what was tapped, until the player turns to something else.</summary>
public sealed class SelectionHighlight : Component
{
    /// <summary>Moved to what is marked.</summary>
    [Designer] Transform highlight = null!;

    [Designer] SpriteRenderer sprite = null!;
    [Designer] TweenAlpha alphaTweener = null!;

    /// <summary>By how much the mark is larger than the thing along x and z.</summary>
    [Designer] Vector2 Scale = Vector2.One;
    [Designer] float Padding = 0.1f;
    [Designer] Vector3 Offset = new(0.15f, 0.1f, 0.15f);

    List<Delay.Condition> queueConditions = [];

    static SelectionHighlight() => Statics.OnReset(() => instance = null);

    public static SelectionHighlight? instance { get; private set; }

    public void SelectTransform(IMapObject? _mapObject)
    {
        if (_mapObject.IsAlive() && Map.CurrentMode == Map.MapControlMode.Normal)
            ShowHighlight(_mapObject, _mapObject.IsDynamic);
    }

    public void ShowHighlight(IMapObject _mapObject, bool _doFollow) => ShowHighlight(_mapObject.Transform, _mapObject.GetSize(true), _doFollow);

    public void ShowHighlight(Transform _target, Vector3 _size, bool _doFollow)
    {
        // A Hide still queued from an earlier click would otherwise take away the new mark.
        Delay.RemoveQueue(this);
        // Removing before adding keeps a single subscription, however often something is shown.
        GameCamera.OnPreClick -= HideWhenFree;
        GameCamera.OnPreClick += HideWhenFree;
        // Ends an earlier Follow too, which would go on pulling the mark back to its old target.
        StopRoutines();
        Run(ShowRoutine(() =>
        {
            // The target may have gone while the old mark was fading.
            if (!_target.IsAlive())
                return;
            EnableHighlight(_size);
            if (_doFollow)
                Run(Follow(_target));
            else
                highlight.Position = _target.Position + Offset;
        }));
    }

    /// <summary>Marks a place until somebody hides the mark.</summary>
    public void ShowHighlight(Vector3 _center, Vector3 _size)
    {
        StopRoutines();
        Run(ShowRoutine(() =>
        {
            EnableHighlight(_size);
            highlight.Position = _center + Offset;
        }));
    }

    public void Hide()
    {
        if (!sprite.SceneObject.IsOn)
            return;
        alphaTweener.Finished = _ => sprite.SceneObject.IsOn = false;
        alphaTweener.PlayReverse();
    }

    protected override void OnWake()
    {
        instance = this;
        queueConditions = [.. Delay.Condition.Defaults.Where(condition => condition is not QueueConditionRestrictions)];
        sprite.Sprite ??= GroundMarks.Frame;
        sprite.SceneObject.IsOn = false;
        alphaTweener.Duration = 0.2f;
        Map.OnObjectClick += SelectTransform;
    }

    protected override void OnDestroy()
    {
        instance = null;
        Map.OnObjectClick -= SelectTransform;
        GameCamera.OnPreClick -= HideWhenFree;
    }

    void HideWhenFree(bool isClickAllowed)
    {
        // One click is enough; the next ShowHighlight for a target subscribes again.
        GameCamera.OnPreClick -= HideWhenFree;
        Delay.Queue.OrNull()?.CallInQueue(this, Hide, queueConditions, Delay.Priority.Normal);
    }

    void EnableHighlight(Vector3 size)
    {
        // The sprite's y is the thing's z: with a padding of 0.1 and a scale of 1, a thing 2 by 3
        // gets a mark of 2.1 by 3.1.
        sprite.Size = new(Padding + size.X * Scale.X, Padding + size.Z * Scale.Y);
        sprite.SceneObject.IsOn = true;
        // Hide left a callback here that switches the sprite off; it would also run at the end of
        // the fade-in.
        alphaTweener.Finished = null;
        alphaTweener.PlayForward();
    }

    /// <summary>The mark fades under one thing before it appears under the next.</summary>
    IEnumerator ShowRoutine(Action onShow)
    {
        Hide();
        // With no mark showing, Hide returns at once and this loop doesn't wait a frame.
        while (sprite.SceneObject.IsOn)
            yield return null;
        onShow();
    }

    IEnumerator Follow(Transform target)
    {
        while (target.IsAlive())
        {
            highlight.Position = target.Position + Offset;
            yield return null;
        }
    }
}
