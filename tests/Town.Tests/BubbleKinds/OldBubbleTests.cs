/*
 * Runs the older bubble calls in a real scene: which of two custom buttons confirms and which
 * cancels, and when the idle bubble of a house comes and goes.
 */
namespace Tervik.Town.Tests.BubbleKinds;

public class OldBubbleTests : TownRun
{
    [Fact]
    public void The_first_of_two_buttons_cancels_and_the_second_confirms()
    {
        Enter();
        var (barn, heard) = (Thing("barn").SceneObject, new List<string>());
        Bubbles.ShowCustom(barn.Transform, "choice", BubblesObsolete.BIcon(Icons.cancel, () => heard.Add("no"))!, BubblesObsolete.BIcon(Icons.ok, () => heard.Add("yes"))!);
        BubblesObsolete.GetConfirmBubble(barn)!.OnTap();
        BubblesObsolete.GetCancelBubble(barn)!.OnTap();
        // The confirming bubble was tapped first, so the order of the words proves which button it
        // belongs to.
        Assert.Equal(["yes", "no"], heard);
    }

    [Fact]
    public void Idle_houses_sleep_and_busy_ones_show_nothing()
    {
        Enter();
        var bakery = (EntityProducer)EntityBase.Create(EntityDatabase.Instance["bakery"], new(9.5f, 0, 5))!;
        Play(1);
        HouseBubbleCreator.OnIdle(bakery);
        Play(1.2);
        Assert.Equal(1, bakery.BubbleNode!.GroupFind("ind")!.Count);
        bakery.jobs.AddJob(bakery.jobs.RecipeList[0]);
        HouseBubbleCreator.OnStart(bakery);
        Play(1);
        // The whole group has to be gone, not just empty.
        Assert.Null(bakery.BubbleNode.GroupFind("ind"));
    }
}
