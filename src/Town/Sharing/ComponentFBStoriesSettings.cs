namespace Tervik.SDK.Entities;

/// <summary>Where the pictures of a category lie.</summary>
public sealed class ComponentFBStoriesSettings : ComponentSettings<ComponentFBStories>
{
    [Designer] public string baseURL { get; private set; } = "";

    /// <summary>Shown when there is no folder.</summary>
    [Designer] public Texture? defaultImage { get; private set; }
}
