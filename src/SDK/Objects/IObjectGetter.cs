namespace Tervik.SDK.Objects;

/// <summary>Something that is shown by a scene object, which may come, go and be exchanged.</summary>
public interface IObjectGetter
{
    event Action OnGameObjectChanged;

    SceneObject? GetGameObject();
}
