namespace Tervik.Town.Tests.Recipes;

/// <summary>The town, played with what is dragged out of the strip of recipes.</summary>
public abstract class SweepRun : TownRun
{
    protected SweepRun(params (string Path, byte[] Json)[] additions)
        : base(additions)
    {
        Enter();
        // No reward comes in between.
        WindowBase.CanOpenGlobal += window => window is not (UILevelUpInterface or QuestsInterface);
    }

    protected static List<EntityBase> All(string definition) => [.. PlayerEntities.Current.GetEntities(EntityDatabase.Instance[definition])];

    /// <summary>Where a thing of the town is seen, if possible with nothing before it.</summary>
    protected static Vector2 Pixel(EntityBase entity)
    {
        var camera = Camera.Main!;
        var pixels = new[] { 0, 0.5f, 0.9f, 1.2f }.Select(height =>
        {
            var pixel = camera.WorldToScreen(entity.ViewObjectWorldPosition + new Vector3(0, height * entity.EntityData.Size.Y, 0));
            return new Vector2(pixel.X, pixel.Y);
        }).ToList();
        var free = pixels.FindIndex(pixel => Map.Instance.GetScreenPointObject(camera.ScreenRay(pixel), 0) == entity.ViewGameObject);
        return pixels[Math.Max(0, free)];
    }

    protected void Tap(EntityBase entity)
    {
        Click(Pixel(entity));
        // The camera may go there.
        Play(1);
    }

    /// <summary>Takes an icon of the open strip over some things, in one go.</summary>
    protected void Sweep(ItemData? item, params IEnumerable<EntityBase> over)
    {
        Press(UIProbe.PixelOf(UIFeedBase.GetItemObject(item, false)!));
        foreach (var entity in over)
        {
            Move(Pixel(entity));
            Play(0.05);
        }
        Release();
        Play(0.1);
    }

    protected static void Spend(string item) => PlayerItems.Current.RemoveItem(The(item), Count(item), null, DisplayType.Hidden);

    protected static ItemData The(string item) => ItemDatabase.Instance[item]!;
}
