namespace Tervik.Town.Placing;

/// <summary>Asks whether something may stay where the player has put it, and lets him turn it. Others ask other things with it.</summary>
public sealed class UIConfirmAction : WindowBase
{
    [Designer] Text Question = null!;
    [Designer] Button ConfirmButton = null!;
    [Designer] Button CancelButton = null!;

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
        if (selected is { IsFlipable: true })
            OfferToFlip(selected);
    }

    protected override void OnDestroy() => Map.OnConfirmUIRequested -= UpdateConfirmUI;

    void OfferToFlip(IMapObject selected)
    {
        var node = Bubbles.GetBubbleNode(selected.Transform);
        if (node != null && node.GroupFind(this) == null)
            node.GroupAdd(this, 0, false).Icon(Icons.flip.GetSprite(), BubbleType.Button).AddOnClick(() => selected.IsFlipped = !selected.IsFlipped);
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
