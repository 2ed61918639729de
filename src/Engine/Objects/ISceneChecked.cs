namespace Tervik.Engine.Objects;

/// <summary>A component that can tell what is wrong with the scene in which it was put.</summary>
public interface ISceneChecked
{
    /// <param name="scene">Everything in it, built but not awake.</param>
    IEnumerable<string> FindMistakes(SceneObject scene);
}
