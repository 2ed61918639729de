namespace Tervik.Town.Ruins;

/// <summary>The portrait of an explorer, who is chosen by dragging it out of its row.</summary>
public sealed class UIRuinsMobItem : GUIItem, IDragHandler, IClickHandler
{
    /// <summary>How far it has to be dragged.</summary>
    const float LeastDrag = 50;

    [Designer] Image image = null!;

    /// <summary>From which level on the explorer can be sent, or how long he is still away.</summary>
    [Designer] Text levelText = null!;
    [Designer] SceneObject levelPanel = null!;

    EntityData? _mobData;
    Routine? countdown;

    /// <summary>Whether it can be dragged.</summary>
    bool _active;

    static UIRuinsMobItem() => Statics.OnReset(() => OnDragEndAction = null);

    public static event Action<EntityData>? OnDragEndAction;

    RectTransform Portrait => (RectTransform)image.Transform;

    /// <param name="level">The one that the player still has to reach, or -1.</param>
    /// <param name="research">Which keeps the explorer busy.</param>
    public void Init(Sprite? mobIcon, EntityData mobData, int level, EntityJob? research)
    {
        Init();
        SetStartPosition();
        (image.Sprite, _mobData) = (mobIcon, mobData);
        this.StopCoroutine(ref countdown);
        if (level > 0)
            SetActive(false, $"{"lvl".Localize()} {level}");
        else
            this.StartCoroutine(ResetTime(research), ref countdown);
    }

    /// <summary>Over the whole row, whose order stays as it is.</summary>
    public void OnBeginDrag(PointerEvent pointer)
    {
        if (_active)
            Portrait.SetParent(Transform.Parent!.Parent);
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (_active)
            Portrait.Position = Transform.ToWorld(new(Canvas.FromScreen((RectTransform)Transform, pointer.Position), 0));
    }

    public void OnEndDrag(PointerEvent pointer)
    {
        if (!_active)
            return;
        var way = Transform.ToLocal(Portrait.Position).Length();
        SetStartPosition();
        if (way <= LeastDrag)
            return;
        PlayAppearSound();
        OnDragEndAction?.Invoke(_mobData!);
    }

    public void OnPointerClick(PointerEvent pointer) => GUIManager.GetWindow<UIItemHint>()?.Init(_mobData, Transform);

    void SetStartPosition()
    {
        Portrait.SetParent(Transform);
        (Portrait.LocalPosition, Portrait.SiblingIndex) = (Vector3.Zero, 1);
    }

    IEnumerator ResetTime(EntityJob? research)
    {
        var second = Wait.Seconds(1);
        for (; research is { Timer: > 0 };)
        {
            SetActive(false, Language.SecToTime(research.Timer));
            yield return second;
        }
        SetActive(true, "");
    }

    void SetActive(bool isActive, string text)
    {
        (_active, levelText.Value, levelPanel.IsOn) = (isActive, text, text != "");
        image.Material = Materials.Get(isActive ? MaterialType.SpriteDefault : MaterialType.Grayscale);
    }
}
