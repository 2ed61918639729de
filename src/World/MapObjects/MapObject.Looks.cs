namespace Tervik.SDK.World;

// How it moves when it appears, is tapped or dragged.
partial class MapObject
{
    /// <summary>How a picture looked and was sorted before the drag. Models aren't sorted.</summary>
    readonly record struct SpriteInfoBackup(Renderer Component, Color Color, int SortingLayerID, int SortingOrder);

    const float LiftedValue = 0.6f;
    const float LiftSpeed = 2.5f;
    const float SquashDuration = 2;

    /// <summary>How far a dragged thing would rise if the lifting went on to 0.</summary>
    static readonly Vector3 lift = new(0, 0.5f, 0);

    static readonly Vector3[] squash = [Vector3.One, new(1.05f, 0.95f, 1.05f), new(0.95f, 1.05f, 0.95f), Vector3.One];

    Vector3 baseScale = Vector3.One;

    /// <summary>Large things deform less.</summary>
    float animationKoef = 1;

    List<SpriteInfoBackup>? tweenerData;
    FloatLinearTweener? tweener;
    Action? putDown;

    /// <summary>Whether the thing is a picture that faces the camera.</summary>
    [Designer] public bool Is2DRoot { get; set; }

    /// <summary>What is mirrored and deformed; found by itself when none is given.</summary>
    [Designer] public Transform? ScalingRoot { get; set; }

    public void Pump() => Deform(Vector3.One, AnimKoef(new(1.1f, 0.8f, 1.1f)), AnimKoef(new(0.95f, 1.1f, 0.95f)), Vector3.One);

    public void PlayAppearance() =>
        Deform(new(0.2f), AnimKoef(new(1.1f, 0.8f, 1.1f)), AnimKoef(new(0.95f, 1.1f, 0.95f)), Vector3.One);

    public void StartSquash() => StartSquash(ScalingRoot!.SceneObject);

    public void StartSquash(SceneObject obj) => TweenScaleSquash.Begin(obj, SquashDuration, baseScale, squash);

    public void StopSquash() => StopSquash(ScalingRoot!.SceneObject);

    public void StopSquash(SceneObject obj) => TweenScaleSquash.Stop(obj);

    public Vector3 AnimKoef(Vector3 _vec) => Vector3.One + (_vec - Vector3.One) * animationKoef;

    public void OnDragStart()
    {
        Pump();
        SetupSelectionTweener();
        tweener.OrNull()?.PlayForward();
    }

    public void OnDragEnd() => tweener.OrNull()?.PlayReverse();

    /// <summary>Has the lifting begin at its end.</summary>
    public void SelectSkipToEnd() => tweener.OrNull()?.value = LiftedValue;

    void FindScalingRoot()
    {
        if (ScalingRoot == null)
        {
            var picture = SceneObject.GetInChildren<Billboard>();
            (Is2DRoot, ScalingRoot) = (picture != null, picture?.Transform ?? Transform);
            if (picture == null)
                return;
        }
        baseScale = ScalingRoot.LocalScale.Abs();
    }

    void ResetScale() => ScalingRoot!.LocalScale = baseScale * ScalingRoot.LocalScale.Sign();

    /// <summary>A picture has no depth that could change.</summary>
    void Deform(params Vector3[] stages) =>
        TweenScaleMulti.Begin(ScalingRoot!.SceneObject, 0.3f, baseScale, Is2DRoot ? [.. stages.Select(stage => stage.SetZ(1))] : stages);

    /// <summary>Prepares the look of something that the player holds: lifted, a little faded, and pictures before everything else.</summary>
    void SetupSelectionTweener()
    {
        if (Transform.Children.FirstOrDefault() is not { } body || tweener.IsAlive())
            return;
        var group = GetInChildren<SortingGroup>(withInactive: true);
        group?.SortingOrder += 1;
        var rest = body.LocalPosition;
        putDown = () =>
        {
            body.LocalPosition = rest;
            group?.SortingOrder -= 1;
        };
        tweener = SceneObject.Add<FloatLinearTweener>();
        tweener.Set(1, 1, LiftedValue, LiftSpeed, LiftSpeed, value =>
        {
            Fade(value);
            if (data.RaiseWhenDrag)
                body.LocalPosition = rest + lift * (1 - value * value);
        }, isForward =>
        {
            if (isForward)
                return;
            EndDragLook();
            Pump();
        });
    }

    void EndDragLook()
    {
        if (!tweener.IsAlive())
            return;
        putDown!();
        foreach (var (look, color, layer, order) in tweenerData ?? [])
        {
            look.Color = color;
            if (look is SpriteRenderer picture)
                (picture.SortingLayer, picture.SortingOrder) = (layer, order);
        }
        tweenerData = null;
        tweener.Destroy();
        tweener = null;
    }

    /// <summary>Lets the ground shine through, so that the player sees whether there is room.</summary>
    void Fade(float value)
    {
        tweenerData ??= [.. SceneObject.GetAllInChildren<Renderer>(withInactive: true).Where(look => look is SpriteRenderer or ModelRenderer).Select(BackUp)];
        foreach (var (look, color, _, _) in tweenerData)
            look.Color = color.WithAlpha(color.A * (look is SpriteRenderer ? value * value : (1 + value) / 2));
    }

    /// <summary>Keeps a picture from a layer below the usual one in front of what it covered there.</summary>
    static SpriteInfoBackup BackUp(Renderer look)
    {
        if (look is not SpriteRenderer picture)
            return new(look, look.Color, 0, 0);
        var before = new SpriteInfoBackup(picture, picture.Color, picture.SortingLayer, picture.SortingOrder);
        if (picture.SortingLayer <= 0)
            (picture.SortingLayer, picture.SortingOrder) = (0, 100 * (picture.SortingLayer + 1) + picture.SortingOrder);
        return before;
    }
}
