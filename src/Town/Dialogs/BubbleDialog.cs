namespace Tervik.Town.Dialogs;

/// <summary>What somebody in the town says to the player, in a balloon over his head.</summary>
public sealed class BubbleDialog : Bubble, IClickHandler
{
    const string GroupKey = "dlg";
    const string ShowClip = "Show", HideClip = "Hide";

    /// <summary>How much of its width the panel may stand beside the speaker, to either side.</summary>
    const float MostShift = 0.5f;
    const float ShiftAcrossScreen = 3;

    /// <summary>Smaller differences are left alone.</summary>
    const float ShiftTolerance = 0.3f;
    const float ShiftSpeed = 10;

    [Designer] Text Text = null!;
    [Designer] ClipPlayer Anims = null!;
    [Designer] Button NextButton = null!;
    [Designer] Raycaster Raycaster = null!;

    /// <summary>What the camera stays with meanwhile.</summary>
    [Designer] Transform? CameraTarget;
    [Designer] RectTransform MoveableBubble = null!;

    Action? onNext;
    bool isClosing;
    float currentPos;

    static BubbleDialog() => Statics.OnReset(() =>
    {
        Opened.Clear();
        (OnTalkBegin, OnTalkEnd) = (null, null);
    });

    /// <summary>Somebody begins to speak.</summary>
    public static event Action<EntityBase>? OnTalkBegin;
    public static event Action? OnTalkEnd;

    /// <summary>In the order in which they appeared.</summary>
    public static List<BubbleDialog> Opened { get; } = [];

    /// <summary>The sequence of stages on whose behalf somebody speaks.</summary>
    public ITutorialStageController? OwnerTutorial { get; private set; }

    /// <summary>Who speaks: the target, or the first in the town who looks like the speaker.</summary>
    public static EntityBase? GetTarget(EntityBase? target, Template? speakerPrefab) =>
        speakerPrefab == null || target?.EntityData.prefab == speakerPrefab
            ? target
            : PlayerEntities.Active.GetEntity(entity => entity.EntityData.prefab == speakerPrefab) ?? target;

    public static BubbleDialog? Show(EntityBase? entity, ITutorialStageController? owner, string text, bool closeOnAnyClick, bool showButton, Action? onNext)
    {
        if (entity == null)
            return null;
        entity.ViewObjectCreate();
        OnTalkBegin?.Invoke(entity);
        return Show(entity.BubbleNode, owner, text, closeOnAnyClick, showButton, onNext);
    }

    /// <param name="onNext">Called when the player has read it, or somebody else speaks there.</param>
    public static BubbleDialog? Show(BubbleNode? node, ITutorialStageController? owner, string text, bool closeOnAnyClick, bool showButton, Action? onNext)
    {
        if (node == null)
            return null;
        node.SceneObject.IsOn = true;
        var bubble = node.GroupFind(GroupKey)?.GetBubble<BubbleDialog>();
        if (bubble == null)
        {
            bubble = Bubbles.BPrefab<BubbleDialog>();
            if (bubble == null)
                return null;
            Bubbles.ShowCustom(node, GroupKey, bubble);
        }
        bubble.Init(owner, text, closeOnAnyClick, showButton, onNext);
        GameCamera.Instance.Follow(bubble.CameraTarget, false);
        return bubble;
    }

    /// <summary>Closes what is said on behalf of an owner or of nobody; without an owner everything.</summary>
    public static void Hide(ITutorialStageController? owner)
    {
        foreach (var bubble in Opened.AsEnumerable().Reverse().ToList())
            if (owner == null || bubble.OwnerTutorial == null || bubble.OwnerTutorial == owner)
                bubble.Close();
    }

    public void Init(ITutorialStageController? owner, string text, bool closeOnAnyClick, bool showButton, Action? onNext)
    {
        OwnerTutorial?.OnStopEvent -= Close;
        OwnerTutorial = owner;
        OwnerTutorial?.OnStopEvent += Close;
        if (isClosing)
            Anims.Play(ShowClip);
        isClosing = false;
        NextButton.SceneObject.IsOn = Raycaster.IsEnabled = showButton;
        GameCamera.OnClick -= CloseOnAnyClick;
        if (closeOnAnyClick)
            GameCamera.OnClick += CloseOnAnyClick;
        Text.Value = text;
        SetPosition(GetDesiredPos());
        var before = this.onNext;
        this.onNext = onNext;
        before?.Invoke();
    }

    public void Close()
    {
        if (isClosing)
            return;
        isClosing = true;
        OnTalkEnd?.Invoke();
        Continue();
        // He may have more to say.
        if (!isClosing)
            return;
        if (IsActive)
            Anims.Play(HideClip);
        else
            AnimatorFinish();
    }

    public void Close(ITutorialStageController controller)
    {
        if (controller == OwnerTutorial)
            Close();
    }

    public void OnPointerClick(PointerEvent pointer) => Close();

    protected override void OnWake()
    {
        Opened.Add(this);
        Anims.Ended += clip =>
        {
            if (clip == HideClip && isClosing)
                AnimatorFinish();
        };
        NextButton.Clicked.Raised += Close;
    }

    protected override void OnEnable()
    {
        if (isClosing)
            Bubbles.Hide(Owner, 0);
        else
            Anims.Play(ShowClip);
    }

    protected override void OnFrame()
    {
        var way = GetDesiredPos() - currentPos;
        var speed = MathF.Min(1, MathF.Sqrt(MathF.Max(0, MathF.Abs(way) - ShiftTolerance)));
        if (speed > 0)
            SetPosition(currentPos + way * MathF.Min(1, speed * ShiftSpeed * Time.Delta));
    }

    /// <summary>Nobody waits for a bubble that is gone.</summary>
    protected override void OnDestroy()
    {
        base.OnDestroy();
        OwnerTutorial?.OnStopEvent -= Close;
        OwnerTutorial = null;
        GameCamera.OnClick -= CloseOnAnyClick;
        Opened.Remove(this);
        Continue();
    }

    void CloseOnAnyClick(bool clicksEnabled) => Close();

    void AnimatorFinish() => Bubbles.Hide(Owner, 0.01f);

    void Continue()
    {
        var next = onNext;
        onNext = null;
        next?.Invoke();
    }

    float GetDesiredPos() => (GameCamera.Camera.WorldToScreen(Transform.Position).X / Screen.Size.X - 0.5f) * ShiftAcrossScreen;

    /// <summary>The panel stands towards the middle of the screen, and its tail stays with the speaker.</summary>
    void SetPosition(float position)
    {
        currentPos = Math.Clamp(position, -MostShift, MostShift);
        var aside = currentPos * MoveableBubble.Size.X;
        MoveableBubble.AnchoredPosition = new(-aside, MoveableBubble.AnchoredPosition.Y);
        MoveableBubble.SceneObject.Get<Shape>()?.TailPlace = aside;
    }
}
