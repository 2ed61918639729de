/*
 * Spreads animals over the areas that can be bought and moves them on when one of these is being
 * cleared. Spawn runs after a load, or at a level-up when no animal exists. Leave reacts to a
 * timer that begins, and sends the animals of that area elsewhere or, with no frontier left,
 * removes them all. No list is kept here: Animals asks the current player's entities at each read.
 */
namespace Tervik.Town.Land;

/// <summary>Sends animals to the land that the player could buy next.</summary>
public sealed class EntityAreaAnimalSpawner : Component
{
    /// <summary>The kinds, which take turns.</summary>
    [Designer] EntityData[] AreaAnimal = [];
    [Designer] int Count = 3;

    /// <summary>The player's level from which there are any.</summary>
    [Designer] int Level = 1;

    static List<EntityAreaAnimal> Animals => PlayerEntities.Current?.GetEntities<EntityAreaAnimal>() ?? [];

    /// <summary>What can be bought now.</summary>
    static List<Area> Frontier => [.. AreaManager.Instance.Areas.Where(area => area.EnabledForOpen)];

    protected override void OnWake()
    {
        Player.OnAfterLoaded += OnLoaded;
        Player.OnLevelUp += OnLevelUp;
        Area.OnTimerBegin += Leave;
    }

    protected override void OnDestroy()
    {
        Player.OnAfterLoaded -= OnLoaded;
        Player.OnLevelUp -= OnLevelUp;
        Area.OnTimerBegin -= Leave;
        Clear();
    }

    static void Clear() => Animals.ForEach(animal => animal.Destroy(isClearing: false, removeViewObject: true));

    void OnLoaded(Player player, bool isFirst) => Spawn();

    void OnLevelUp(Player player)
    {
        // The count keeps a level-up from adding a second set of animals.
        if (player.Loaded && Animals.Count == 0)
            Spawn();
    }

    void Spawn()
    {
        // An empty AreaAnimal has to stop here, as the modulo below would divide by zero.
        if (!Player.IsCurrent(Player.Active) || Player.Current.level < Level || AreaAnimal.Length == 0)
            return;
        List<Area> free = [];
        for (var i = 0; i < Count; i++)
        {
            // The pool is filled again only when it has run out, so with three animals and two
            // areas each area gets one, and the third goes to either.
            if (free.Count == 0)
                free = Frontier;
            if (free.Count == 0)
                return;
            var area = Chance.Pick(free);
            free.Remove(area);
            (EntityBase.Create(AreaAnimal[i % AreaAnimal.Length], area.Center) as EntityAreaAnimal)?.Area = area;
        }
    }

    /// <summary>Where land is being cleared, no animal stays.</summary>
    static void Leave(Area area)
    {
        var leaving = Animals.FindAll(animal => animal.Area == area);
        if (leaving.Count == 0)
            return;
        var frontier = Frontier;
        if (frontier.Count == 0)
        {
            Clear();
            return;
        }
        // A neighbour that can be bought is preferred; Pick may draw from the whole frontier
        // because it is known not to be empty here.
        var next = area.Neighbours.FirstOrDefault(frontier.Contains) ?? Chance.Pick(frontier);
        leaving.ForEach(animal => animal.MoveTo(next));
    }
}
