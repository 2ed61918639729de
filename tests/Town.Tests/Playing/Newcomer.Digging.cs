namespace Tervik.Town.Tests.Playing;

// What there is to do below the mountain.
partial class Newcomer
{
    static IEnumerable<UIMineTile> Blocks(Func<UIMineTile, bool> looks) =>
        GUIManager.GetWindow<UIMine>()!.SceneObject.GetAllInChildren<UIMineTile>().Where(tile => tile.Target.IsVisible && looks(tile));

    /// <summary>Uses up his tools in the mine, on ores if he sees any and else the deeper the better, and takes along what he finds.</summary>
    string? Dig()
    {
        foreach (var (_, pixel) in Sight.Things<EntityMine>(mine => mine.IsRepaired && mine.GotTools()))
        {
            Tap(pixel);
            if (GUIManager.GetWindow<UIMine>() is not { IsOpened: true, Target: { } mine } window)
                return null;
            var used = 0;
            while (window.SceneObject.GetAllInChildren<UIMineTool>().FirstOrDefault(icon => PlayerItems.Current.ItemCount(icon.EntryID) >= 1) is { } icon)
            {
                var tool = mine.Settings.Tools.Single(tool => tool.Item.ID == icon.EntryID).Logic;
                if (Blocks(tile => tool.CanBePlaced(tile.Target) && tool.IsUseable(tile.Target)).MaxBy(tile => (tile.Target.Ore != null, tile.Target.Y)) is not { } block)
                    break;
                var owned = PlayerItems.Current.ItemCount(icon.EntryID);
                Sweep(UIProbe.PixelOf(icon.SceneObject), UIProbe.PixelOf(block.SceneObject));
                // Sometimes he is called away in the middle of it.
                if (mood.NextDouble() < restless)
                    return "is called away from the mine";
                Pass(1.5);
                // Something else has opened, such as a new level.
                if (PlayerItems.Current.ItemCount(icon.EntryID) == owned)
                    break;
                used++;
            }
            foreach (var found in mine.Ores.ToList())
                if (Blocks(tile => (tile.Target.X, tile.Target.Y) == (found.X, found.Y)).FirstOrDefault() is { } place)
                    Tap(UIProbe.PixelOf(place.SceneObject));
            Press(Key.Escape);
            Pass(Moment);
            return used > 0 ? "digs" : null;
        }
        return null;
    }
}
