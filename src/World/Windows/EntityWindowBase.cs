namespace Tervik.SDK.GUI;

/// <summary>A window about one entity.</summary>
public abstract class EntityWindowBase : WindowBase, IHomeWindow
{
    /// <summary>Opens the window for an entity; false when something is against it.</summary>
    public virtual bool Open(EntityBase entity) => Open();

    public static T? Open<T>(EntityBase entity) where T : EntityWindowBase
    {
        var window = GUIManager.GetWindow<T>();
        window?.Open(entity);
        return window;
    }
}

/// <summary>A window that acts on several entities.</summary>
public interface ITargetedWindow
{
    EntityBase[] GetTargets();
}
