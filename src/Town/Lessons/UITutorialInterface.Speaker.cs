namespace Tervik.Town.Lessons;

// Who speaks, and how that is seen.
partial class UITutorialInterface
{
    /// <summary>How fast the panel and its tail follow a speaker, in ways a second.</summary>
    const float PanelSpeed = 10, TailSpeed = 25, TailGrowth = 10;

    /// <summary>A tail that would be smaller isn't there.</summary>
    const float LeastTail = 0.5f;

    /// <summary>The part of the screen, from each side, in which a speaker is hardly seen.</summary>
    const float Edge = 0.06f;

    /// <summary>What somebody may be doing who begins to talk.</summary>
    static readonly HashSet<int> allowedStateHashes = [.. StringHashed.ToHashes(["Idle1", "Idle2", "Idle3", "Idle4"])];
    static readonly int talkHash = NameHash.Of("Talk");

    /// <summary>Who is talking now, and what he did before.</summary>
    static Animator? activeUnit;
    static int activeAnimation;

    /// <summary>Points at the speaker, along the edge of its parent.</summary>
    [Designer] RectTransform tail = null!;

    Vector2 tailSize;
    Routine? tailRoutine;

    /// <summary>Whether a window lies over the town that leaves it in the dark.</summary>
    public static bool IsTownDark =>
        Opened.Exists(window => !window.Settings.IsHideDarkBack() && !window.Settings.IsTransparentBack() && !window.Settings.IsVignetteBack());

    public static void StartMobTalking(EntityBase _entity) => StartMobTalking(_entity.GetViewComponent<UnitAppearance>()?.Animator);

    public static void StartMobTalking(Animator? _anim)
    {
        StopMobTalking();
        if (_anim is not { IsReady: true } || !_anim.HasState(talkHash))
            return;
        _anim.Update(0);
        var before = _anim.CurrentState().Hash;
        if (!allowedStateHashes.Contains(before))
            return;
        (activeUnit, activeAnimation) = (_anim, before);
        _anim.Play(talkHash);
        _anim.Update(0);
    }

    public static void StopMobTalking()
    {
        if (activeUnit.OrNull() is { } unit && unit.CurrentState().Hash == talkHash)
            unit.Play(activeAnimation);
        activeUnit = null;
    }

    void SetSpeaker(object? mob)
    {
        if (mob is EntityBase entity && entity.ViewObjectCreate() is { } view && IsInSight(view))
        {
            mobPanel.Deinit();
            portrait.IsOn = false;
            tail.SceneObject.IsOn = true;
            this.StartCoroutine(FollowSpeaker(entity, view), ref tailRoutine);
            StartMobTalking(entity);
            return;
        }
        this.StopCoroutine(ref tailRoutine);
        portrait.IsOn = true;
        mobPanel.Init(mob as SceneObject ?? ((mob as EntityBase)?.EntityData ?? mob as EntityData)?.prefab?.Root);
        // A portrait has a tail of its own beside it.
        tail.SceneObject.IsOn = false;
    }

    /// <summary>Nobody looks for a speaker behind a dark window or beyond the edge of the screen, nor finds him right at it, below the counters.</summary>
    static bool IsInSight(EntityView view)
    {
        if (IsTownDark)
            return false;
        var pixel = GameCamera.Camera.WorldToScreen(view.Transform.Position);
        var (size, edge) = (Screen.Size, Screen.Size * Edge);
        return new Rect(edge.X, edge.Y, size.X - 2 * edge.X, size.Y - 2 * edge.Y).Contains(new Vector2(pixel.X, pixel.Y));
    }

    IEnumerator FollowSpeaker(EntityBase speaker, EntityView view)
    {
        var (target, space) = (view.Transform, (RectTransform)tail.Parent!);
        // At first everything is in its place at once.
        for (var step = 1000f; target.IsAlive(); step = Time.Delta)
        {
            // He may walk away before the player has read it all.
            if (!IsInSight(view))
            {
                StopMobTalking();
                SetSpeaker(speaker);
                yield break;
            }
            var pixel = GameCamera.Camera.WorldToScreen(target.Position);
            if (position is TutorialPosition.Top or TutorialPosition.Bottom)
                FollowWithPanel(new(pixel.X, pixel.Y), Math.Min(1, PanelSpeed * step));
            var (width, x) = (space.Size.X, Canvas.FromScreen(space, new(pixel.X, pixel.Y)).X - space.Rect.X);
            var seen = Math.Clamp((1.5f - MathF.Abs(2 * x / width - 1)) * (2 - MathF.Abs(2 * pixel.Y / Screen.Size.Y - 1)), 0, 1);
            var place = tail.LocalPosition;
            var goal = space.Rect.X + Math.Clamp(x, 0, width);
            tail.LocalPosition = new(float.Lerp(place.X, goal, Math.Min(1, TailSpeed * step)), place.Y, 0);
            tail.SizeDelta = Vector2.Lerp(tail.SizeDelta, seen < LeastTail ? Vector2.Zero : tailSize * seen, Math.Min(1, TailGrowth * step));
            yield return null;
        }
        yield return null;
        tail.SceneObject.IsOn = false;
    }

    void FollowWithPanel(Vector2 pixel, float part)
    {
        var space = (RectTransform)mainPanel.Parent!;
        var x = Canvas.FromScreen(space, pixel).X - space.Rect.X;
        var goal = Math.Clamp(x - mainPanel.Size.X / 2, 0, Math.Max(0, space.Size.X - mainPanel.Size.X));
        mainPanel.AnchoredPosition = mainPanel.AnchoredPosition with { X = float.Lerp(mainPanel.AnchoredPosition.X, goal, part) };
    }
}
