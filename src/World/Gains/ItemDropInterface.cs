/*
 * Show puts an entry in the queue and asks for the window, which TryOpen fills from the head of
 * the queue. A click on it, a click reported by the camera or the timer closes it. OnClose then
 * runs drop, which removes the head and asks for the window again if more is waiting, so an entry
 * stays queued while it is on show.
 */
namespace Tervik.World.Gains;

/// <summary>Shows what the player has got, one thing after the other.</summary>
public sealed class ItemDropInterface : WindowBase, IClickHandler
{
    readonly List<DatabaseEntry> queue = [];

    [Designer] Image itemImage = null!;
    [Designer] Text itemName = null!;

    /// <summary>Seconds for which it stays open by itself.</summary>
    [Designer] float time = 3;

    Action? drop;
    Routine? closing;

    static ItemDropInterface() => Statics.OnReset(() => instance = null);

    public static ItemDropInterface? instance { get; private set; }

    /// <param name="entry">What is shown.</param>
    /// <param name="isNew">False when it waits already.</param>
    public void Show(DatabaseEntry entry, bool isNew)
    {
        // What was just bought is no surprise.
        if (Payment.DidPaid)
        {
            // Without drop, closing an open window asks for nothing more, and TryOpen refuses one
            // that is still waiting to open.
            drop = null;
            queue.Clear();
            return;
        }
        if (isNew)
            queue.AddOnce(entry);
        drop = ShowNext;
        GUIManager.OpenWindowQueued<ItemDropInterface>(Delay.Priority.Normal);
    }

    public override void Initialize()
    {
        base.Initialize();
        instance = this;
    }

    public void OnPointerClick(PointerEvent pointer) => Close();

    protected override bool TryOpen()
    {
        if (queue.Count == 0)
            return false;
        (itemImage.Sprite, itemName.Value) = (queue[0].Icon, queue[0].Name.CapitalLocalize());
        return true;
    }

    protected override void OnOpen()
    {
        GameCamera.OnPreClick += OnPreClick;
        closing = this.CallTimeout(Close, time);
    }

    protected override void OnClose()
    {
        // A timer left over from an early close would cut the next entry short.
        this.StopCoroutine(ref closing);
        GameCamera.OnPreClick -= OnPreClick;
        drop?.Invoke();
    }

    void OnPreClick(bool clicksAllowed) => Close();

    void ShowNext()
    {
        if (queue.Count == 0)
            return;
        // With A and B queued, closing A leaves B, which is in the queue already and so isn't
        // passed on as new.
        queue.RemoveAt(0);
        if (queue.Count > 0)
            Show(queue[0], isNew: false);
    }
}
