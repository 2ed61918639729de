namespace Tervik.Engine.Animation;

/// <summary>An object that clips move: how it is at rest, and what the clips of this frame add up to.</summary>
struct Joint(SceneObject target, bool isRoot)
{
    readonly Transform transform = target.Transform;
    readonly ITinted? tinted = target.GetAll<ITinted>().FirstOrDefault(tinted => tinted is not CanvasGroup);

    /// <summary>Fades the object with all that stands on it.</summary>
    readonly CanvasGroup? group = target.Get<CanvasGroup>();

    Vector3 restPosition, restScale, shownPosition, shownScale;
    Quaternion restRotation, shownRotation;
    Color restColor;
    float restAlpha;
    bool restIsOn;

    Channels current, shown;
    Vector3 move, turn, scale;
    Vector4 tint;
    float fade, show;

    public readonly bool IsGone => transform.IsDestroyed;

    public void Add(PartMotion motion, Channels channels, float time, float weight)
    {
        current |= channels;
        if ((channels & Channels.Move) != 0)
            move += weight * motion.Move.At(time).AsVector3();
        if ((channels & Channels.Turn) != 0)
            turn += weight * motion.Turn.At(time).AsVector3();
        if ((channels & Channels.Scale) != 0)
            scale += weight * (motion.Scale.At(time).AsVector3() - Vector3.One);
        if ((channels & Channels.Tint) != 0)
            tint += weight * (motion.Tint.At(time) - Vector4.One);
        if ((channels & Channels.Fade) != 0)
            fade += weight * (motion.Fade.At(time).X - 1);
        if ((channels & Channels.Show) != 0)
            show += weight * (motion.Show.At(time).X - 0.5f);
    }

    /// <summary>Shows the sum, puts to rest what no clip moves any more, and begins anew.</summary>
    public void Apply()
    {
        var changed = current | shown;
        if (changed == 0)
            return;
        if (current != shown)
            Remember(current & ~shown);
        if (shown != 0)
            FollowOthers();
        if ((changed & Channels.Move) != 0)
            transform.LocalPosition = shownPosition = restPosition + move;
        if ((changed & Channels.Turn) != 0)
            transform.LocalRotation = shownRotation = turn == Vector3.Zero ? restRotation : restRotation * Angles.ToRotation(turn);
        if ((changed & Channels.Scale) != 0)
            transform.LocalScale = shownScale = restScale * (Vector3.One + scale);
        if ((changed & (Channels.Tint | Channels.Fade)) != 0 && tinted.IsAlive())
            tinted.Color = restColor * new Color(1 + tint.X, 1 + tint.Y, 1 + tint.Z, (1 + tint.W) * (group == null ? 1 + fade : 1));
        if ((changed & Channels.Fade) != 0 && group.IsAlive())
            group.Alpha = restAlpha * (1 + fade);
        (shown, current) = (current, Channels.None);
        (move, turn, scale, tint, fade) = (default, default, default, default, 0);
        if ((changed & Channels.Show) != 0)
            ApplyShow();
    }

    /// <summary>Somebody may move the object too: it walks, turns to face its way, is mirrored. The clips then go on from there.</summary>
    void FollowOthers()
    {
        if ((shown & Channels.Move) != 0 && transform.LocalPosition != shownPosition)
            restPosition += transform.LocalPosition - shownPosition;
        if ((shown & Channels.Turn) != 0 && transform.LocalRotation != shownRotation)
            restRotation = Quaternion.Normalize(transform.LocalRotation * Quaternion.Inverse(shownRotation) * restRotation);
        if ((shown & Channels.Scale) != 0 && transform.LocalScale is var scale && scale != shownScale)
            restScale = Vector3.Abs(scale) == Vector3.Abs(shownScale) ? Vector3.CopySign(restScale, scale) : scale;
    }

    /// <summary>Takes the present place for that at rest.</summary>
    public void LeavePlace() => shown &= ~(Channels.Move | Channels.Turn);

    /// <summary>Last, because switching an object brings others to life that may animate in turn.</summary>
    void ApplyShow()
    {
        var isOn = (shown & Channels.Show) != 0 ? show > 0 : restIsOn;
        show = 0;
        // An object that switched itself off can't bring itself back; whoever switches it on means it.
        if (isRoot)
            shown &= ~Channels.Show;
        transform.SceneObject.IsOn = isOn;
    }

    /// <summary>Rest is how things stand when a clip first takes hold of them.</summary>
    void Remember(Channels channels)
    {
        if ((channels & Channels.Move) != 0)
            restPosition = transform.LocalPosition;
        if ((channels & Channels.Turn) != 0)
            restRotation = transform.LocalRotation;
        if ((channels & Channels.Scale) != 0)
            restScale = transform.LocalScale;
        if ((channels & (Channels.Tint | Channels.Fade)) != 0 && (shown & (Channels.Tint | Channels.Fade)) == 0)
            (restColor, restAlpha) = (tinted?.Color ?? Color.White, group?.Alpha ?? 1);
        if ((channels & Channels.Show) != 0)
            restIsOn = transform.SceneObject.IsOn;
    }
}
