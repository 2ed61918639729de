/*
 * Prepares a scene with borders and a game camera for the camera tests and offers them the pointer
 * gestures. The base constructor runs before that of a derived class, so listeners added there do
 * not hear the first glide. Press, Move and Release feed the input and then run one frame, in
 * which the camera reacts to it.
 */
namespace Tervik.SDK.Tests.Cameras;

/// <summary>A fresh run with the town's camera over a meadow of 40 by 40 cells, after its first glide.</summary>
public abstract class CameraRun : FreshRun
{
    protected CameraRun()
    {
        var borders = new SceneObject("Borders").Add<BoxCollider>();
        borders.Size = new(40, 1, 40);
        Camera = Add(borders);
        Frames(100, 0.02f);
    }

    protected GameCamera Camera { get; private set; }

    protected static readonly Vector2 Middle = new(640, 360);

    /// <summary>Adds a camera that the designer set up.</summary>
    static GameCamera Add(BoxCollider borders)
    {
        // The view meets the ground at the origin: the camera stands 30√2, about 42.4, away from
        // it, and 42.4 · tan 30° is its height of 24.5.
        var holder = new SceneObject("Camera") { IsOn = false };
        (holder.Transform.LocalPosition, holder.Transform.LocalAngles) = (new(30, 24.5f, 30), new(30, 225, 0));
        holder.Add<Camera>();
        var camera = holder.Add<GameCamera>();
        camera.mapBorders = borders;
        // Switched on last, so that the camera wakes with its borders already set.
        holder.IsOn = true;
        return camera;
    }

    protected static void Press(Vector2 pixel, float seconds = 0.02f)
    {
        Input.FeedMove(pixel);
        Input.FeedPress();
        Frames(1, seconds);
    }

    protected static void Move(Vector2 pixel, float seconds = 0.02f)
    {
        Input.FeedMove(pixel);
        Frames(1, seconds);
    }

    protected static void Release(float seconds = 0.02f)
    {
        Input.FeedRelease();
        Frames(1, seconds);
    }

    protected static void AssertNear(Vector3 expected, Vector3 actual, float reach = 0.01f) =>
        Assert.True(Vector3.Distance(expected, actual) <= reach, $"expected {expected}, got {actual}");
}
