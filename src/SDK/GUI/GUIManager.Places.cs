namespace Tervik.SDK.GUI;

partial class GUIManager
{
    /// <summary>A place that can be asked for in any terms and that follows its target, if it has one.</summary>
    public sealed class MultispacePosition
    {
        readonly CoordSpace sourceSpace;
        readonly Transform? target;
        Vector3 lastPosition;

        public MultispacePosition(Transform target) : this(target, target is RectTransform ? CoordSpace.UISpace : CoordSpace.WorldSpace) { }

        public MultispacePosition(Transform target, CoordSpace space) => (this.target, sourceSpace) = (target, space);

        public MultispacePosition(Vector3 position, CoordSpace space) => (lastPosition, sourceSpace) = (position, space);

        /// <summary>Where the target is, or was last.</summary>
        public Vector3 GetPosition(CoordSpace targetSpace)
        {
            if (target.IsAlive())
                lastPosition = target.Position;
            return PositionConvert(lastPosition, sourceSpace, targetSpace);
        }
    }

    const float UIDistance = 1;
    const float WorldDistance = 100;

    /// <summary>In which terms an object's position is given.</summary>
    public static CoordSpace GetSpace(Transform? thing)
    {
        if (thing == null)
            return CoordSpace.ScreenSpace;
        return thing is RectTransform || thing.SceneObject.Layer == UILayer ? CoordSpace.UISpace : CoordSpace.WorldSpace;
    }

    /// <inheritdoc cref="GetSpace(Transform)"/>
    public static CoordSpace GetSpace(SceneObject? thing) => GetSpace(thing?.Transform);

    /// <summary>Where an object is in other terms; where the pointer is for none.</summary>
    public static Vector3 PositionConvert(Transform? thing, CoordSpace targetSpace) =>
        PositionConvert(thing?.Position ?? new(Input.Pointer, 0), GetSpace(thing), targetSpace);

    /// <inheritdoc cref="PositionConvert(Transform, CoordSpace)"/>
    public static Vector3 PositionConvert(SceneObject? thing, CoordSpace targetSpace) => PositionConvert(thing?.Transform, targetSpace);

    /// <summary>The place that looks the same to the player in other terms.</summary>
    public static Vector3 PositionConvert(Vector3 position, CoordSpace source, CoordSpace target) =>
        source == target ? position : FromScreen(ToScreen(position, source), target);

    static Vector3 ToScreen(Vector3 position, CoordSpace source) => source switch
    {
        CoordSpace.UISpace => Camera!.WorldToScreen(position),
        CoordSpace.UISpaceLocal => Camera!.WorldToScreen(Canvas!.Rect.ToWorld(position)),
        CoordSpace.WorldSpace => Camera.Main!.WorldToScreen(position),
        _ => position,
    };

    static Vector3 FromScreen(Vector3 point, CoordSpace target)
    {
        var pixel = new Vector2(point.X, point.Y);
        return target switch
        {
            CoordSpace.UISpace => Camera!.ScreenToWorld(pixel, UIDistance),
            CoordSpace.UISpaceLocal => new(Canvas.FromScreen(Canvas!.Rect, pixel), 0),
            CoordSpace.WorldSpace => Camera.Main!.ScreenToWorld(pixel, WorldDistance),
            _ => point,
        };
    }

    /// <summary>Shows the pictures plain, glowing or grey.</summary>
    public static void ToggleSpriteMode(IReadOnlyList<Image>? images, SpriteMode spriteMode)
    {
        foreach (var image in images ?? [])
            image.Material = Materials.Get((spriteMode, IsDrawnLast(image)) switch
            {
                (SpriteMode.Grayscale, true) => MaterialType.GrayscalePost,
                (SpriteMode.Grayscale, false) => MaterialType.Grayscale,
                (SpriteMode.Additive, true) => MaterialType.UIPostDrawAdditive,
                (SpriteMode.Additive, false) => MaterialType.UIAdditive,
                (_, true) => MaterialType.UIPostDraw,
                _ => MaterialType.UINormal,
            });
    }

    static bool IsDrawnLast(Image image) => image.Material is { IsDrawnLast: true };
}
