namespace Tervik.SDK.Entities;

/// <summary>Everything that can stand on the map, and the kinds of component that it may have.</summary>
public sealed class EntityDatabase : Database<EntityDatabase, EntityData, EntityDatabase.CategorySettings>
{
    [Designer] List<ComponentController> components = [];

    public EntityDatabase() => Components = new(this);

    public ComponentsManager Components { get; }

    /// <summary>The definitions whose entities are of a class or one derived from it.</summary>
    public List<EntityData> GetByBehaviour<T>() where T : EntityBase =>
        [.. this.Where(data => typeof(T).IsAssignableFrom(data.GetBehaviour()))];

    public override void OnLoad()
    {
        foreach (var component in components)
            Components.AddComponent(component);
        base.OnLoad();
    }

    /// <summary>What the definitions of a category have in common.</summary>
    public sealed class CategorySettings : Settings, IChecked
    {
        /// <summary>One for each kind of component.</summary>
        [Designer] public List<ComponentSettings> ComponentSettings { get; set; } = [];

        /// <summary>The class of the entities, unless the definition names one.</summary>
        [Designer] public TypeSerialized? CustomBehaviour { get; set; }

        /// <summary>The text with which the device tells that such an entity has finished its job.</summary>
        [Designer] public string Notification { get; set; } = "";

        IEnumerable<string> IChecked.FindMistakes() => Notification == "" ? [] : LocalizationTable.FindGaps([Notification]);

        internal void Complete(IEnumerable<ComponentController> components)
        {
            foreach (var component in components)
                if (ComponentSettings.Find(component.GetSettingsType().IsInstanceOfType) is not { } settings)
                    ComponentSettings.Add(component.MakeSettings());
                else if (settings.Owner != component)
                    settings.Init(component);
        }
    }
}
