namespace Tervik.Town.Waiting;

/// <summary>Marks a button that shortens waiting, so that the player can be led to the one in sight.</summary>
public sealed class UISpeedUpButton : Component
{
    const float ShowDelay = 0.1f;

    static readonly List<UISpeedUpButton> MainVisible = new(4), SecondaryVisible = new(4);
    static readonly EntityBase[] nullList = [];

    [Designer] bool IsSecondary;

    static UISpeedUpButton() => Statics.OnReset(() =>
    {
        MainVisible.Clear();
        SecondaryVisible.Clear();
        (OnShow, OnHide) = (null, null);
    });

    /// <summary>One appears. For a single listener, who leaves in the end.</summary>
    public static Action? OnShow { get; set; }

    /// <inheritdoc cref="OnShow"/>
    public static Action? OnHide { get; set; }

    List<UISpeedUpButton> Visible => IsSecondary ? SecondaryVisible : MainVisible;

    /// <summary>The one that appeared last.</summary>
    public static UISpeedUpButton? Current(bool isMain) => (isMain ? null : SecondaryVisible.LastOrDefault()) ?? MainVisible.LastOrDefault();

    /// <summary>Whether the button in sight speeds up one of these.</summary>
    public static bool GotTarget(bool isMain, params EntityBase[] entities) => Current(isMain)?.GetTargets().Intersect(entities).Any() ?? false;

    /// <inheritdoc cref="GotTarget(bool, EntityBase[])"/>
    public static bool GotTarget(bool isMain, params ComponentData[] components) => GotTarget(isMain, Array.ConvertAll(components, component => component.Entity));

    /// <summary>What it speeds up: the targets of the outermost window around it that is open and has any.</summary>
    public EntityBase[] GetTargets()
    {
        var found = nullList;
        for (var at = Transform; at != null; at = at.Parent)
            if (at.SceneObject.Get<WindowBase>() is { IsOpened: true } and ITargetedWindow window && window.GetTargets() is { Length: > 0 } targets)
                found = targets;
        return found;
    }

    protected override void OnEnable()
    {
        Visible.Add(this);
        if (OnShow is { } tell)
            this.CallTimeout(tell, ShowDelay);
    }

    protected override void OnDisable()
    {
        Visible.Remove(this);
        OnHide?.Invoke();
    }
}
