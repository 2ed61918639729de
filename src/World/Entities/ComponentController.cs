using System.Reflection;

namespace Tervik.SDK.Entities;

/// <summary>
/// One kind of component that entities have, such as a queue of jobs. The entity database holds one controller of each
/// kind, which makes the kind's data and settings and keeps every entity's data up to date.
/// </summary>
public abstract class ComponentController : Asset
{
    /// <summary>Seconds between two of the slow updates.</summary>
    const float UpdateInterval = 1;

    readonly List<ComponentData> objects = [];
    readonly List<ComponentData> listUpdateSecond = [];
    readonly List<ComponentData> listUpdateFrame = [];
    UpdateEvent events;
    List<Type>? requiredComponents;
    float timer;

    public Database Owner { get; internal set; } = null!;

    /// <summary>The key of this kind in saved entities.</summary>
    public abstract string NameShort { get; }
    public abstract string NameFull { get; }

    /// <summary>The data of every entity with this kind of component.</summary>
    public IReadOnlyList<ComponentData> Objects => objects;

    /// <summary>Called once, when the registry takes the controller in.</summary>
    public virtual void OnCreate() { }

    /// <summary>Called whenever a player's entities wake.</summary>
    public virtual void OnInit() { }

    /// <summary>Called at the end of every frame's update.</summary>
    protected virtual void OnUpdate() { }

    public abstract Type GetSettingsType();
    public abstract Type GetDataType();

    public void Init()
    {
        SubscriptionInit();
        OnInit();
    }

    public void SubscriptionInit() => events = GetType().GetCustomAttribute<ComponentUpdate>()?.events ?? UpdateEvent.Noone;

    public void Subscribe(ComponentData data)
    {
        objects.Add(data);
        if (events.HasFlag(UpdateEvent.PerFrame))
            listUpdateFrame.Add(data);
        if (events.HasFlag(UpdateEvent.PerSecond))
            listUpdateSecond.Add(data);
    }

    public void Unsubscribe(ComponentData data)
    {
        Remove(objects, data);
        Remove(listUpdateFrame, data);
        Remove(listUpdateSecond, data);
    }

    /// <summary>A frame's work. After a long frame the slow updates catch up one a frame.</summary>
    public void Update()
    {
        for (var i = listUpdateFrame.Count - 1; i >= 0; i = Math.Min(i, listUpdateFrame.Count) - 1)
            if (IsShown(listUpdateFrame[i]))
                listUpdateFrame[i].UpdateFrame();
        timer += Time.Delta;
        if (timer >= UpdateInterval)
        {
            for (var i = listUpdateSecond.Count - 1; i >= 0; i = Math.Min(i, listUpdateSecond.Count) - 1)
                if (IsShown(listUpdateSecond[i]))
                    listUpdateSecond[i].UpdateSecond(timer);
            timer -= UpdateInterval;
        }
        OnUpdate();
    }

    /// <summary>Updates everything now.</summary>
    public void ForceUpdate()
    {
        timer = UpdateInterval;
        Update();
    }

    /// <summary>The data of a definition that says nothing about this kind.</summary>
    public ComponentData MakeData(EntityData owner)
    {
        var data = (ComponentData)Activator.CreateInstance(GetDataType(), nonPublic: true)!;
        data.Create(owner, this);
        return data;
    }

    /// <summary>An entity's own copy of its definition's data.</summary>
    public ComponentData MakeData(ComponentData data, EntityBase entity)
    {
        var copy = data.Copy();
        copy.Init(entity);
        return copy;
    }

    /// <summary>The settings of a category that says nothing about this kind.</summary>
    public ComponentSettings MakeSettings()
    {
        var settings = (ComponentSettings)Activator.CreateInstance(GetSettingsType(), nonPublic: true)!;
        settings.Init(this);
        return settings;
    }

    public IReadOnlyList<Type> GetRequiredComponents() =>
        requiredComponents ??= [.. GetType().GetCustomAttributes<RequiredComponentAttribute>().Select(required => required.Type)];

    /// <summary>The own town rests during a visit. It is not saved then, so work that ended there would end once more at home.</summary>
    static bool IsShown(ComponentData data) => data.Entity.Player == Player.Active;

    /// <summary>Those that came last often go first, so the search begins at the end.</summary>
    static void Remove(List<ComponentData> list, ComponentData data)
    {
        var index = list.LastIndexOf(data);
        if (index >= 0)
            list.RemoveAt(index);
    }
}

/// <summary>A controller that knows the classes of its kind.</summary>
public abstract class ComponentController<TSettings, TData> : ComponentController
    where TSettings : ComponentSettings
    where TData : ComponentData
{
    public override Type GetSettingsType() => typeof(TSettings);
    public override Type GetDataType() => typeof(TData);
}
