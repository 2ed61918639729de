/*
 * On waking, goes through the listed scenes in order and loads beside the running ones those that
 * are not there yet.
 */
namespace Tervik.SDK.Behaviours;

/// <summary>Adds scenes to the running one.</summary>
public sealed class SceneAddLoader : Component
{
    public sealed class LoadInfo
    {
        [Designer] public string Name { get; set; } = "";

        /// <summary>Loads over several frames instead of at once.</summary>
        [Designer] public bool IsAsync { get; set; }
    }

    [Designer] public LoadInfo[] Scenes { get; set; } = [];

    protected override void OnWake()
    {
        foreach (var scene in Scenes)
        {
            // Compared by name, so a scene that is already loaded is not added a second time.
            if (Engine.Objects.Scenes.Loaded.Any(loaded => loaded.Name == scene.Name))
                continue;
            var loading = Assets.Get<SceneTemplate>(scene.Name).LoadBeside();
            if (!scene.IsAsync)
                loading.Finish();
        }
    }
}
