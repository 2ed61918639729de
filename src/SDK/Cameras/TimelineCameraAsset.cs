namespace Tervik.SDK.Cameras;

/// <summary>Moves the town's camera to the place and zoom of another one, the more the clip weighs.</summary>
public sealed class TimelineCameraAsset : TimelineClip
{
    /// <summary>The path, below the director's object, of a camera that is switched off.</summary>
    [Designer] public string TargetCamera { get; set; } = "";

    protected override TimelineBehaviour CreatePlayable(Director graph, SceneObject owner) =>
        new TimelineCameraPlayable(graph.SceneObject.Find(TargetCamera)?.Get<Camera>());
}
