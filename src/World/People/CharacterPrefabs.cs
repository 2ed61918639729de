/*
 * Lists the scene's characters and finds a template by name, or an entity by template. Code
 * elsewhere reaches the list through Instance, which OnEnable sets and which otherwise searches
 * the scene.
 */
namespace Tervik.World.People;

/// <summary>The named characters of the scene and what they look like.</summary>
public sealed class CharacterPrefabs : Component
{
    public sealed class Character
    {
        [Designer] public string Name { get; set; } = "";
        [Designer] public EntityData? Entity { get; set; }
        [Designer] public SceneObject Prefab { get; set; } = null!;
        [Designer] public SceneObject? AltPrefab { get; set; }

        public override string ToString() => Name;
    }

    static CharacterPrefabs? instance;

    static CharacterPrefabs() => Statics.OnReset(() => instance = null);

    /// <summary>
    /// The search includes inactive objects, so it can find a component whose OnEnable has not run;
    /// the result is kept for later calls.
    /// </summary>
    public static CharacterPrefabs? Instance => instance = instance.OrNull() ?? Scenes.Find<CharacterPrefabs>(withInactive: true);

    [Designer] public Character[] Prefabs { get; set; } = [];

    /// <summary>
    /// Name i belongs to Prefabs[i]; in GetNamesWithNull it sits at i + 1.
    /// </summary>
    public string[] GetNames() => Array.ConvertAll(Prefabs, character => character.Name);

    /// <summary>With a choice for no one in particular.</summary>
    public string[] GetNamesWithNull() => ["Default", .. GetNames()];

    /// <summary>
    /// If a name occurs twice the last entry wins; an unknown name gives null.
    /// </summary>
    public SceneObject? GetByName(string name) => Array.FindLast(Prefabs, character => character.Name == name)?.Prefab;

    /// <summary>Whose template it is.</summary>
    public EntityData? GetFromPrefab(SceneObject template) =>
        Array.Find(Prefabs, character => character.Prefab == template || character.AltPrefab == template)?.Entity;

    protected override void OnEnable() => instance = this;
}
