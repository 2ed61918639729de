/*
 * Drives the drop animations of a running town and checks what they report once they come to rest.
 * The first test crosses random gains and losses and compares the counters with what the player
 * holds, the second counts the callbacks of flying items, and the third follows a queue of news.
 * Each test enters the town first and lets game time pass with Play before it asserts.
 */
namespace Tervik.Town.Tests.Gains;

public class GainTests : TownRun
{
    [Fact]
    public void Counters_tell_the_truth_however_gains_and_losses_cross()
    {
        Enter();
        var random = new Random(1);
        // The fixed seed above repeats the same course in each run, so a failure can be
        // reproduced.
        var items = new[] { "coin", "gem", "wheat", "plank" }.Select(name => ItemDatabase.Instance[name]!).ToArray();
        var source = Thing("coop").SceneObject;
        for (var i = 0; i < 80; i++)
        {
            var id = items[random.Next(items.Length)].ID;
            // Next leaves out its upper bound, so the + 1 lets Fountain itself be drawn.
            var display = (DisplayType)random.Next((int)DisplayType.Fountain + 1);
            if (random.Next(2) == 0)
                PlayerItems.Current.AddItem(id, random.Next(1, 60), source, ProcessMethod.NoCheck, display);
            else
                PlayerItems.Current.RemoveItem(id, random.Next(1, 10), source, display);
            Play(random.NextDouble());
        }
        Play(12);
        Assert.All(items, item =>
        {
            var counter = DropAnimator.GetIndicator(item.ID)!;
            // A StorageIndicator counts what the whole storage holds, so it can't be compared with
            // the amount of a single item.
            var held = counter is StorageIndicator ? PlayerItems.Current.GetStorage(item.ID).CurrentAmount : Count(item.Name);
            Assert.Equal((held, 0), (counter.value, counter.stepsCount));
        });
    }

    [Theory]
    [InlineData(3, true, 0, "hit hit last")]
    [InlineData(3, false, 2, "hit hit last")]
    [InlineData(3, false, 0, "last")]
    [InlineData(0.4, true, 0, "last")]
    public void Whoever_sets_things_flying_hears_of_the_last_one_once_wherever_they_go(double amount, bool hasTarget, float place, string expected)
    {
        Enter();
        var effect = Assets.Get<Template>("flying-items").Copy(GUIManager.Canvas!.Transform).Get<AttractedParticles>()!;
        var (wheat, heard, spawned) = (ItemDatabase.Instance["wheat"]!, new List<string>(), 0);
        var count = effect.Set(
            hasTarget ? Thing("coop").Transform : null, new(place, 0, 0), amount, () => heard.Add("hit"), () => heard.Add("last"), () => spawned++, 1, wheat.ID);
        Assert.Same(wheat, effect.Item);
        Play(3);
        Assert.Equal((expected, (int)amount, (int)amount), (string.Join(' ', heard), count, spawned));
    }

    [Fact]
    public void What_is_new_is_shown_in_full_although_the_one_before_was_tapped_away()
    {
        Enter();
        var news = ItemDropInterface.instance!;
        news.Show(ItemDatabase.Instance["wheat"]!, isNew: true);
        news.Show(ItemDatabase.Instance["carrot"]!, isNew: true);
        Play(2);
        Assert.True(news.IsOpened);
        Assert.Equal(["Wheat"], UIProbe.Texts(news.SceneObject));
        // The tap ends the wheat early. The carrot must still be open 2 seconds later and gone
        // after 2 more, so it has its own time and doesn't inherit what was left of the first.
        news.OnPointerClick(new());
        Play(2);
        Assert.True(news.IsOpened);
        Play(2);
        Assert.False(news.IsOpened);
    }
}
