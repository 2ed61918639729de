namespace Tervik.Town.Placing;

/// <summary>Asks whether something may stay where the player has put it, and lets him turn it. Others ask other things with it.</summary>
public sealed class UIConfirmAction : WindowBase
{
    /// <summary>How much higher its bubbles float than others, so that the player sees what he holds.</summary>
    static readonly Vector3 clearance = new(0, 1, 0);

    [Designer] Text Question = null!;
    [Designer] Button ConfirmButton = null!;
    [Designer] Button CancelButton = null!;
    [Designer] Sprite putAwayIcon = null!;

    static UIConfirmAction() => Statics.OnReset(() => Instance = null!);

    public static UIConfirmAction Instance { get; private set; } = null!;

    public override void Initialize()
    {
        base.Initialize();
        Instance = this;
        Map.OnConfirmUIRequested += UpdateConfirmUI;
    }

    public void Init(Action? onConfirm, Action? onCancel, string questionTag)
    {
        Question.Value = Language.Get(questionTag);
        Bind(ConfirmButton, onConfirm);
        Bind(CancelButton, onCancel);
    }

    public void Decline() => CancelButton.Click();

    public void UpdateConfirmUI(bool visible)
    {
        var selected = Map.CurrentSelected;
        if (!visible || !Map.Instance.IsAlive())
        {
            Close();
            if (selected != null)
                Bubbles.Hide(Bubbles.GetBubbleNode(selected.Transform)?.GroupFind(this), 0);
            return;
        }
        Open();
        Init(() => Map.Instance.DragAccept(false), () => Map.Instance.DragCancel(false), "replace");
        if (selected != null)
            OfferChanges(selected);
    }

    protected override void OnDestroy() => Map.OnConfirmUIRequested -= UpdateConfirmUI;

    /// <summary>Shows what else the player can do with it in bubbles above it.</summary>
    void OfferChanges(IMapObject selected)
    {
        var node = Bubbles.GetBubbleNode(selected.Transform);
        if (node == null || node.GroupFind(this) != null)
            return;
        var group = node.GroupAdd(this, 0, false);
        group.Transform.LocalPosition = clearance;
        if (selected.IsFlipable)
            Offer(Icons.flip.GetSprite(), () => selected.IsFlipped = !selected.IsFlipped);
        if (selected is MapObject { Storeable: true } thing)
            Offer(putAwayIcon, () => StoredThings.PutAway(thing));

        void Offer(Sprite? icon, Action change) => group.Icon(icon, BubbleType.Button).AddOnClick(change);
    }

    void Bind(Button button, Action? action)
    {
        button.Clicked.Clear();
        button.Clicked.Raised += () =>
        {
            Close();
            action?.Invoke();
        };
    }
}
