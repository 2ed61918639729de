namespace Tervik.Town.Loading;

/// <summary>Makes copies of characters while the town loads, so that the first windows need not wait for them.</summary>
public sealed class PreloadCharactersController : Component
{
    [Designer] MobPrefabPool pool = null!;
    [Designer] List<SceneObject> list = [];

    protected override void OnEnable()
    {
        foreach (var template in list)
            pool.Init(template);
        pool.SceneObject.IsOn = false;
        IsEnabled = false;
    }
}
