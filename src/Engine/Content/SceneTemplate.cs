namespace Tervik.Engine.Content;

/// <summary>The objects with which a scene begins, in the order in which they wake.</summary>
public sealed class SceneTemplate : Asset
{
    readonly Func<SceneObject, IEnumerable<float>> build;

    internal SceneTemplate(Func<SceneObject, IEnumerable<float>> build) => this.build = build;

    /// <summary>Loads the scene in place of all others. What shall survive moves to <see cref="Scenes.Lasting"/> before.</summary>
    public SceneLoading Load() => new(this, replacesOthers: true);

    /// <summary>Loads the scene in addition to the others.</summary>
    public SceneLoading LoadBeside() => new(this, replacesOthers: false);

    /// <summary>Makes the objects below a holder, in small steps; each tells how much is done, up to 1.</summary>
    internal IEnumerable<float> Build(SceneObject holder) => build(holder);
}
