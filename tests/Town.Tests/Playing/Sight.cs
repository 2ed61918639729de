namespace Tervik.Town.Tests.Playing;

/// <summary>What somebody before the screen makes out: things of the town that are in the picture and that nothing covers, and bubbles.</summary>
static class Sight
{
    /// <summary>Where on a thing people point at first, as parts of its size.</summary>
    static readonly Vector3[] spots = [new(0, 0.5f, 0), Vector3.Zero, new(0, 0.9f, 0), new(0.3f, 0.1f, 0.3f), new(-0.3f, 0.1f, -0.3f), new(0.3f, 0.1f, -0.3f), new(-0.3f, 0.1f, 0.3f), new(0, 0.3f, 0)];

    static readonly List<UIHit> hits = [];

    /// <summary>The things of a kind at which the pointer can reach.</summary>
    public static IEnumerable<(T Thing, Vector2 Pixel)> Things<T>(Func<T, bool> looks) where T : EntityBase
    {
        foreach (var thing in PlayerEntities.Current.GetEntities<T>().Where(looks).ToList())
            if (Find(thing) is { } pixel)
                yield return (thing, pixel);
    }

    /// <summary>Where a tap reaches a thing, if it can be seen.</summary>
    public static Vector2? Find(EntityBase thing)
    {
        if (!thing.IsAlive() || thing.GetViewComponent<MapObject>() is not { IsClickable: true } place)
            return null;
        foreach (var spot in spots)
            if (PixelOf(place.Transform.Position + spot * place.Size) is var pixel && IsFree(pixel) && IsFound(place, pixel))
                return pixel;
        return null;
    }

    /// <summary>The bubbles with goods to collect.</summary>
    public static IEnumerable<Vector2> Goods() =>
        from producer in PlayerEntities.Current.GetEntities<EntityProducer>()
        from bubble in Bubbles.GetBubbles<BubbleIcon>(producer.ViewObjectTransform!, true)
        where bubble.IsActive && producer.IsReady()
        select PixelOf(bubble.Transform.Position) into pixel
        where IsFree(pixel)
        select pixel;

    /// <summary>Mushrooms, rabbits and whatever else can be picked up.</summary>
    public static IEnumerable<Vector2> Finds()
    {
        foreach (var rabbit in Things<EntityClicker>(_ => true))
            yield return rabbit.Pixel;
        foreach (var thing in Scenes.FindAll<ClickerObjectBase>().Where(thing => thing.IsClickable))
            if (PixelOf(thing.Transform.Position + new Vector3(0, 0.25f, 0)) is var pixel && IsFree(pixel) && FindAt(pixel) == thing.SceneObject)
                yield return pixel;
    }

    public static Vector2 PixelOf(Vector3 place) => Camera.Main!.WorldToScreen(place) is var pixel ? new(pixel.X, pixel.Y) : default;

    /// <summary>Whether a pixel shows the town, with no button or window over it.</summary>
    public static bool IsFree(Vector2 pixel)
    {
        if (!new Rect(10, 10, Screen.Size.X - 20, Screen.Size.Y - 20).Contains(pixel))
            return false;
        UIEvents.Raycast(pixel, hits);
        return hits.Count == 0;
    }

    static bool IsFound(MapObject place, Vector2 pixel) => FindAt(pixel) is { } found && found.Transform.IsUnder(place.Transform);

    static SceneObject? FindAt(Vector2 pixel) => Map.Instance.GetScreenPointObject(Camera.Main!.ScreenRay(pixel), 0);
}
