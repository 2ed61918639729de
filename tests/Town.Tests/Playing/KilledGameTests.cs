namespace Tervik.Town.Tests.Playing;

public class KilledGameTests : TownRun
{
    [Fact]
    public void Whenever_the_game_is_killed_things_are_paid_and_there_or_neither()
    {
        Enter();
        var (chance, worth, bought) = (new Random(7), Worth, new HashSet<int> { Benches });
        for (var round = 0; round < 12; round++)
        {
            SaveIn(chance.Next(20, 45));
            Buy("garden-bench", new(7.5f + round % 4, 0, 3.5f + round / 4));
            StartAnew();
            Begin();
            Enter();
            Assert.Equal(worth, Worth);
            bought.Add(Benches);
        }
        // Some were saved before the purchase, some after.
        Assert.InRange(bought.Count, 3, 12);
    }

    static int Benches => PlayerEntities.Current.GetEntities(EntityDatabase.Instance["garden-bench"]).Count;

    /// <summary>In coins, with what was bought for them.</summary>
    static double Worth => Count("coin") + 25 * Benches;

    /// <summary>Has everything written down in the middle of what happens then.</summary>
    static void SaveIn(int frames) => new SceneObject("Saver").Add<Saver>().Frames = frames;

    sealed class Saver : Component
    {
        public int Frames { get; set; }

        protected override void OnFrame()
        {
            if (Frames-- == 0)
                Player.Current.Save(forced: true);
        }
    }
}
