namespace Tervik.Town.Dialogs;

/// <summary>
/// The one dialog of the game. Whoever wants to ask or tell something describes its parts, such as a text, a price and a button, and the dialog
/// puts itself together from them.
/// </summary>
public sealed partial class UIDialog : WindowBase
{
    [Designer] Text titleText = null!;
    [Designer] RectTransform elementPanel = null!;
    [Designer] RectTransform buttonPanel = null!;

    /// <summary>Which template draws which part.</summary>
    [Designer] List<TypeLink> links = [];

    /// <summary>What is shown, in order, and what waits to be used again.</summary>
    readonly List<TypeLink> existing = [];
    readonly List<TypeLink> pool = [];

    Action? onClose;

    /// <param name="onCancel">Called when the player closes the dialog without one of its buttons.</param>
    public static void Show(string? title, Action? onCancel, params IReadOnlyList<Data> data)
    {
        if (GUIManager.GetWindow<UIDialog>() is not { } dialog)
            return;
        dialog.onClose = onCancel;
        dialog.Init(title, data);
    }

    public static void Show(string? title, params IReadOnlyList<Data> data) => Show(title, null, data);

    /// <summary>Shows a dialog as soon as the screen is free.</summary>
    public static void ShowQueued(string? title, Action? onCancel, params IReadOnlyList<Data> data) =>
        Delay.Queue.CallInQueue(() => Show(title, onCancel, data), Delay.Priority.Normal);

    public static void ShowQueued(string? title, params IReadOnlyList<Data> data) => ShowQueued(title, null, data);

    /// <summary>Offers one of the first goods that are missing for watching a video. Currencies aren't to be had this way.</summary>
    public static IEnumerable<Data> OfferVideo(List<Item>? missing, string actionID) =>
        missing?.Find(item => item.Data is { Settings.IsCurrency: false }) is { } goods ? [new VideoButton(new Item(goods.Data, 1), actionID)] : [];

    public override void Initialize()
    {
        base.Initialize();
        Messages.OnDialogRequested -= ShowMessage;
        Messages.OnDialogRequested += ShowMessage;
        Payment.OnConfirmationRequested -= OfferToBuy;
        Payment.OnConfirmationRequested += OfferToBuy;
    }

    /// <summary>Closes the dialog and does what its button is for.</summary>
    public void ExecuteAndClose(Action? action)
    {
        onClose = null;
        Close();
        action?.Invoke();
    }

    /// <summary>Here a dialog that is opened in answer finds this one closed for everybody, and keeps its own answer.</summary>
    protected override void OnAfterClose()
    {
        var cancel = onClose;
        onClose = null;
        cancel?.Invoke();
    }

    void Init(string? title, IReadOnlyList<Data> elements)
    {
        PushEverything();
        titleText.Value = title ?? "";
        foreach (var data in elements)
            Pull(data);
        if (!IsOpened)
            Transform.ToFront();
        Open();
        if (!IsOpened)
            return;
        foreach (var link in existing.ToList())
            link.Part.OnShown();
    }

    void PushEverything()
    {
        foreach (var link in existing)
            link.Part.SceneObject.IsOn = false;
        pool.AddRange(existing);
        existing.Clear();
    }

    void Pull(Data data)
    {
        if ((TakeFromPool(data) ?? Make(data)) is not { } link)
        {
            Log.Error($"The dialog has no part for a {data.GetType().Name}.");
            return;
        }
        link.Part.Transform.ToFront();
        link.Part.SceneObject.IsOn = true;
        existing.Add(link);
        link.Part.Init(this, data, ref onClose);
    }

    TypeLink? TakeFromPool(Data data)
    {
        var link = pool.Find(link => link.DataType.Type == data.GetType());
        if (link != null)
            pool.Remove(link);
        return link;
    }

    TypeLink? Make(Data data)
    {
        var link = links.FindLast(link => link.DataType.Type == data.GetType());
        var panel = data is UIDialogButton.Data ? buttonPanel : elementPanel;
        return link == null ? null : new() { DataType = link.DataType, Part = link.Part.SceneObject.Copy(panel).Get<UIDialogPart>()! };
    }

    static void ShowMessage(string title, Action<int>? onResult, string? message, IEnumerable<ILabeledIcon>? icons, bool isQueued, string[] buttons)
    {
        var data = new List<Data>();
        if (icons != null)
            data.Add(new ItemList(icons, message));
        else if (message != null)
            data.Add(new Label(message));
        for (var i = 0; i < buttons.Length; i++)
        {
            var index = i;
            void Answer() => onResult?.Invoke(index);
            // Only one thing to do is green.
            data.Add(buttons[i] == "" ? new ButtonConfirm(Answer) : i < buttons.Length - 1 ? new ButtonBlue(buttons[i], Answer) : new ButtonDefault(buttons[i], Answer));
        }
        void Cancel() => onResult?.Invoke(-1);
        if (isQueued)
            ShowQueued(title, Cancel, data);
        else
            Show(title, Cancel, data);
    }

    static void OfferToBuy(List<Item> items, Action onAccept, Action? onDecline, Item price)
    {
        var data = new List<Data> { new Label("naw_text".Localize()), new ItemList(items) };
        data.AddRange(OfferVideo(items, "item"));
        // First the way to have them for nothing.
        data.Add(new ButtonBlue("naw_show".Localize(), () =>
        {
            onDecline?.Invoke();
            items[0].ShowProducerDefault(ExItems.ProducerType.Everything);
        }));
        data.Add(new ButtonDefault("naw_button".Localize(), onAccept, Item: price));
        Show("naw_title".Localize(), onDecline, data);
    }

    /// <summary>A kind of part and what draws it.</summary>
    public sealed class TypeLink
    {
        [Designer] public TypeSerialized DataType { get; set; } = new();
        [Designer] public UIDialogPart Part { get; set; } = null!;
    }
}
