namespace Tervik.Town.Tests;

/// <summary>The game from its start, played by hand.</summary>
public abstract class TownRun : FreshRun
{
    protected TownRun()
    {
        Assets.Open(ContentFiles.Shipped);
        Beginning.Start();
    }

    /// <summary>Waits until the loading screen is gone and the player can begin.</summary>
    protected void Enter()
    {
        for (var i = 0; i < 200 && Scenes.Find<Preloader>() != null; i++)
            Play(0.1);
        Play(1);
        Assert.NotNull(UIProbe.Find("Coins"));
    }

    protected void Open(string window)
    {
        Click(window);
        Play(0.6);
    }

    /// <summary>The first thing on the map that a definition has made.</summary>
    protected static MapObject Thing(string definition) => PlayerEntities.Current.GetEntity(definition)!.GetViewComponent<MapObject>()!;

    protected static double Count(string item) => PlayerItems.Current.ItemCount(item);

    protected static Vector2 PixelOf(Vector3 place) => Camera.Main!.WorldToScreen(place) is var pixel ? new(pixel.X, pixel.Y) : default;
}
