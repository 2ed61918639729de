namespace Tervik.SDK.GUI;

/// <summary>Opens the windows of entities, at once or when the screen is free.</summary>
public static class ExGUIManager
{
    public static T? OpenWindow<T>(this GUIManager? manager, EntityBase entity) where T : EntityWindowBase => EntityWindowBase.Open<T>(entity);

    public static T? OpenWindowQueued<T>(this GUIManager? gui, EntityBase entity, Delay.Priority priority) where T : EntityWindowBase =>
        gui.OpenWindowQueued<T>(entity, Delay.Condition.Defaults, priority);

    /// <summary>Returns the window at once, before it opens.</summary>
    public static T? OpenWindowQueued<T>(this GUIManager? gui, EntityBase entity, List<Delay.Condition> conditions, Delay.Priority priority)
        where T : EntityWindowBase
    {
        var window = GUIManager.GetWindow<T>();
        if (window != null)
            Delay.Queue.CallInQueue(window, () => window.Open(entity), conditions, priority);
        return window;
    }
}
