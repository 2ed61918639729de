/*
 * Turns three ignore switches into a list of conditions and hands it with the action to
 * Delay.Queue. Both OpenWindowQueued overloads look the window up first, queue its opening through
 * CallInQueue and return it at once, so callers may hold a window that isn't open yet.
 * AnyWindowsOpened asks about the same obstacles immediately, without queueing.
 */
namespace Tervik.World.Windows;

/// <summary>Queues calls with a switch for everything that may be in their way. <see cref="ExQueueConditions"/> does the same with flags.</summary>
public static class CallInQueueObsolete
{
    /// <summary>Holds while no window is open but secondary ones and pop-ups.</summary>
    public sealed class CheckWindowsIgnorePopups : Delay.Condition
    {
        public override bool IsValid => !IsAnyOpen(ignorePopups: true);

        /// <summary>
        /// Only closing is watched, since opening another window can't make the condition start to
        /// hold.
        /// </summary>
        public override void Subscribe() => GUIManager.OnWindowClosed += Check;

        public override void Unsubscribe() => GUIManager.OnWindowClosed -= Check;

        void Check(WindowBase window) => CallConditionModified();
    }

    static readonly Delay.Condition windowsIngorePopups = new CheckWindowsIgnorePopups();
    /// <summary>
    /// Each of these properties builds a new condition when read, so one of each is kept for all
    /// calls.
    /// </summary>
    static readonly Delay.Condition map = ExQueueConditions.NoDragging, restr = ExQueueConditions.UIClickable, windows = ExQueueConditions.Windows;

    public static void CallInQueue(this GUIManager gui, Action? action, bool ignoreDrag, bool ignorePopup, bool ignoreRestrictions, Delay.Priority priority)
    {
        var conditions = new List<Delay.Condition>();
        if (!ignoreDrag)
            conditions.Add(map);
        if (!ignoreRestrictions)
            conditions.Add(restr);
        // A window condition is added whatever the switches say; ignorePopup only picks the milder
        // one.
        conditions.Add(ignorePopup ? windowsIngorePopups : windows);
        Delay.Queue.CallInQueue(action, conditions, priority);
    }

    /// <summary>Whether anything takes the screen.</summary>
    public static bool AnyWindowsOpened(this GUIManager gui, bool ignorePopups, bool ignoreDrag, bool ignoreRestrictions) =>
        !ignoreRestrictions && !restr.IsValid || !ignoreDrag && !map.IsValid || IsAnyOpen(ignorePopups);

    public static T? OpenWindowQueued<T>(this GUIManager gui, EntityBase entity, bool ignoreDrag, bool ignorePopup, bool ignoreRestrictions, Delay.Priority priority = Delay.Priority.Normal)
        where T : EntityWindowBase
    {
        var window = GUIManager.GetWindow<T>();
        // With no such window the call is still queued, but does nothing.
        gui.CallInQueue(() => window?.Open(entity), ignoreDrag, ignorePopup, ignoreRestrictions, priority);
        return window;
    }

    public static T? OpenWindowQueued<T>(this GUIManager gui, bool ignoreDrag, bool ignorePopup, bool ignoreRestrictions, Delay.Priority priority)
        where T : WindowBase
    {
        var window = GUIManager.GetWindow<T>();
        gui.CallInQueue(() => window?.Open(), ignoreDrag, ignorePopup, ignoreRestrictions, priority);
        return window;
    }

    /// <summary>
    /// Secondary windows never count; a pop-up that isn't secondary counts only while ignorePopups
    /// is false.
    /// </summary>
    static bool IsAnyOpen(bool ignorePopups) => WindowBase.Opened.Exists(window =>
        !window.Settings.IsSecondary() && !(ignorePopups && window.Settings.HasFlag(WindowBase.WindowSettings.Popup)));
}
