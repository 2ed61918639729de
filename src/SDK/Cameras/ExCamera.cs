namespace Tervik.SDK.Cameras;

/// <summary>Where the pointer is, as cameras see it.</summary>
public static class ExCamera
{
    public static Vector2 MousePixels(this Camera? camera) => Input.Pointer;

    public static Vector2 MouseViewport(this Camera? camera) => Input.Pointer / Screen.Size;

    public static Ray MouseRay(this Camera camera) => camera.ScreenRay(Input.Pointer);
}
