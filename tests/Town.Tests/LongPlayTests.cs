using System.Reflection;
using System.Runtime.Loader;

namespace Tervik.Town.Tests;

public class LongPlayTests : TownRun
{
    /// <summary>From level 4 on, a place with room left waits for the next mushroom.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    public void Nobody_in_the_meadow_makes_garbage_in_every_frame(int level)
    {
        Enter();
        Player.Current.level = level;
        Frames(3000);
        // Whoever makes up his mind or goes into a house costs a little now and then. A habit would cost something in most frames.
        var garbage = Enumerable.Range(0, 600).Select(_ => OfFrame()).Order().ToArray();
        Assert.Equal(0, garbage[garbage.Length * 3 / 4]);

        long OfFrame()
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            Frames(1, 1 / 60f);
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
    }

    [Fact]
    public void A_house_that_is_dragged_from_cell_to_cell_leaves_no_garbage()
    {
        Enter();
        var (house, start, step) = (Thing("cottage"), GameCamera.PointCamera(), 0);
        Press(PixelOf(start));
        Map.Instance.StartDrag(house);
        // Until it has been everywhere and all have grown used to it.
        for (var i = 0; i < 100; i++)
            Pass();
        var place = house.Transform.Position;
        Assert.Equal(0, GarbageOf(Pass));
        Assert.NotEqual(place, house.Transform.Position);

        void Pass() => Move(PixelOf(start + new Vector3(step++ % 6, 0, 0)));
    }

    [Fact]
    public void Windows_that_were_opened_and_closed_many_times_leave_nothing_behind()
    {
        Enter();
        // Until everybody has moved in.
        Play(60);
        LookAround(5);
        // Icons are still being painted in the background, and people come and go. What leaks does so in every round.
        Assert.Contains(Enumerable.Range(0, 10), _ => Growth(() => LookAround(10)) < 30_000);
        Assert.Contains(Enumerable.Range(0, 10), _ =>
        {
            var things = Things;
            LookAround(10);
            return Things <= things;
        });
    }

    [Fact]
    public void Nobody_of_the_old_town_listens_when_it_was_loaded_anew()
    {
        Enter();
        Player.Current.level = 12;
        Assert.Empty(MoreListenersAfterEach(Reload));

        void Reload()
        {
            foreach (var page in Showcase.All)
            {
                page.Open();
                Play(1);
                GUIManager.CloseAllWindows(forced: true);
                Play(1);
            }
            Player.Current.Save(forced: true);
            Player.Current.Load();
            Play(5);
        }
    }

    [Fact]
    public void Nobody_of_a_friend_s_town_listens_after_the_visit()
    {
        Enter();
        Assert.Empty(MoreListenersAfterEach(() =>
        {
            Players.LoadFriend("bot_friend", "Olga");
            Play(5);
            Players.ReturnHome(check: true);
            Play(5);
        }));
    }

    /// <summary>The static events that gain listeners in every round. Bubbles come and go.</summary>
    static IEnumerable<string> MoreListenersAfterEach(Action round)
    {
        var rounds = Enumerable.Range(0, 4).Select(_ => { round(); return Listeners(); }).ToArray();
        return rounds[^1].Keys.Where(name => rounds.Zip(rounds.Skip(1)).All(pair => pair.Second.GetValueOrDefault(name) > pair.First.GetValueOrDefault(name)));
    }

    /// <summary>How many listen to each static event.</summary>
    static Dictionary<string, int> Listeners() =>
        (from assembly in AssemblyLoadContext.Default.Assemblies
         where assembly.GetName().Name is "Tervik.Engine" or "Tervik.SDK" or "Tervik.World" or "Tervik.Town"
         from type in assembly.GetTypes()
         where !type.ContainsGenericParameters && type.Name[0] != '<'
         from field in type.GetFields(BindingFlags.Static | BindingFlags.NonPublic)
         let listeners = field.GetValue(null) as Delegate
         where listeners != null
         select (Name: $"{type.FullName}.{field.Name}", listeners.GetInvocationList().Length))
        .ToDictionary(one => one.Name, one => one.Length);

    static long Growth(Action play)
    {
        var before = GC.GetTotalMemory(forceFullCollection: true);
        play();
        return GC.GetTotalMemory(forceFullCollection: true) - before;
    }

    static int Things => Scenes.Active.Roots.Sum(root => root.GetAllInChildren<Component>(withInactive: true).Count);

    void LookAround(int times)
    {
        for (var i = 0; i < times; i++)
            foreach (var window in new[] { "Shop", "Settings" })
            {
                Open(window);
                Press(Key.Escape);
                Play(0.6);
            }
    }
}
