/*
 * Keeps ships and trains going by loading, unloading and repairing through the pointer. Travel is
 * a loop of its own that hands out whatever the orders lack, while Ship is also one step of the
 * usual round in Act. Ship takes its candidates from Freight, which yields places in the world
 * with the deed they stand for, and has Approach pull the map until one of them can be tapped.
 * Spare decides throughout whether there is enough to load.
 */
namespace Tervik.Town.Tests.Playing;

// What leaves the town by ship, by train and by post, and what comes back.
partial class Newcomer
{
    /// <summary>In seconds.</summary>
    const double LongestTravel = 6000;

    /// <summary>Does nothing but send things away until everything has been back so often. What is asked for, he has.</summary>
    public void Travel(int level, int trips)
    {
        Player.Current.level = level;
        foreach (var ruin in PlayerEntities.Current.GetEntities<EntityPort>())
            ruin.TryRepair(forced: true);
        // Goes on while a single port or station is short of the trips. The entities are fetched
        // anew each round, as Leave may have restarted the game in between.
        while (PlayerEntities.Current.GetEntities<EntityPort>().Exists(port => port.Trips.SendCount < trips)
            || PlayerEntities.Current.GetEntities<EntityExportParts>().Exists(station => station.Trips.SendCount < trips))
        {
            // The seconds are those on the page of the current level.
            if (Page.Seconds > LongestTravel)
                throw new InvalidOperationException($"Nothing travels any more.\n{Diary}");
            Array.ForEach(PlayerItems.Current.Storages, storage => storage.Unlimited = true);
            // Tops up only the difference: 5 wanted and 2 to spare adds 3, while 8 to spare adds
            // nothing.
            foreach (var order in Tasks.Current.ActiveQuests.ToList())
                foreach (var wanted in order.Tasks)
                    PlayerItems.Current.AddItem(wanted.id, Math.Max(0, wanted.Count - Spare(wanted.Data!)), null, ProcessMethod.NoCheck, DisplayType.Hidden);
            if ((Answer() ?? Ship()) is { } deed)
                Page.Deeds.Add(deed);
            else
                Pass(5);
            if (mood.NextDouble() < restless)
                Leave();
        }
    }

    /// <summary>Fills a crate or a carriage for which he has enough, or takes what has come back.</summary>
    string? Ship()
    {
        // The list is complete before the first pull of the map, which lets time pass. It holds
        // world positions because pixels would be outdated once the camera moves.
        foreach (var (place, deed) in Freight().ToList())
        {
            // The camera turns to what was tapped before.
            if (Approach(place) is not { } pixel)
                continue;
            Tap(pixel);
            // Matters for a port whose repair has to be confirmed; elsewhere a missing button is
            // simply passed over.
            TryTap("Repair");
            return deed;
        }
        return null;
    }

    /// <summary>
    /// The order is the priority: repairs come first, then ships, then trains, since Ship takes the
    /// first place it can reach.
    /// </summary>
    IEnumerable<(Vector3 Place, string Deed)> Freight()
    {
        foreach (var port in PlayerEntities.Current.GetEntities<EntityPort>().Where(port => !port.IsRepaired && (port.IsRepairing ? !port.Job.GotJob() : CanMend(port))))
            yield return (port.ViewObjectWorldPosition, $"repairs {port.EntityData.Name}");
        foreach (var port in PlayerEntities.Current.GetEntities<EntityPort>().Where(port => port.IsAvailible && port.Ship is { Available: true }))
            if (port.IsSent)
                yield return (port.ViewObjectWorldPosition, "unloads the ship");
            else
                foreach (var crate in port.GetViewComponentsInChildren<PortBox>()!)
                    if (crate.TargetRequest is { IsComplete: false, Item: { } wanted } && Spare(wanted.Data!) >= wanted.Count)
                        yield return (crate.Transform.Position + new Vector3(0, 0.4f, 0), "loads the ship");
        // A crate asks for one item, but an order here may ask for several, and all must be
        // covered. With 3 and 2 wanted, 3 and 1 to spare is not enough.
        foreach (var station in PlayerEntities.Current.GetEntities<EntityExportParts>().Where(station => station.IsVehicleAvailible))
            if (station.GotRewards)
                yield return (station.ViewObjectWorldPosition + new Vector3(-0.8f, 1, 0), "unloads the train");
            else
                foreach (var (place, order) in Holders(station))
                    if (order is { IsComplete: false } && order.Tasks.TrueForAll(wanted => Spare(wanted.Data!) >= wanted.Count))
                        yield return (place + new Vector3(0, 0.5f, 0), "loads the train");
    }

    /// <summary>
    /// Brings carriages and boxes into one shape. An order may be null, which the pattern in
    /// Freight filters out.
    /// </summary>
    static IEnumerable<(Vector3 Place, QuestInfo? Order)> Holders(EntityExportParts station) =>
        station.GetViewComponentsInChildren<Carriage>()!.Select(carriage => (carriage.Transform.Position, carriage.MyTask))
            .Concat(station.GetViewComponentsInChildren<EntityExportPartsBox>()!.Select(box => (box.Transform.Position, box.Quest)));

    /// <summary>Pulls the map until a place can be tapped.</summary>
    Vector2? Approach(Vector3 place)
    {
        for (var i = 0; i < 6; i++)
        {
            var (pixel, middle) = (Sight.PixelOf(place), Screen.Size / 2);
            // Limits a pull to 30% of the screen in each direction. On a width of 1000, a place at
            // 900 asks for -400 and gets -300; the next round measures again and pulls the rest.
            var way = Vector2.Clamp(middle - pixel, -0.3f * Screen.Size, 0.3f * Screen.Size);
            if (Sight.IsFree(pixel))
                return pixel;
            // Counted by hand, as Drag doesn't go through Tap or Sweep, which count for
            // themselves.
            Page.Clicks++;
            Drag(middle, middle + way);
            Pass(1);
        }
        return null;
    }
}
