/*
 * Runs small lessons, written as JSON templates, against the visitors: one hands out orders, one
 * waits for an order to be done, one closes the town to newcomers. The constructor adds the
 * templates to the content and enters the town; Begin copies a template, gives it its targets and
 * starts it. The tests then change stock and orders and read the lesson's current stage.
 */
using System.Text;

namespace Tervik.Town.Tests.Visitors;

public class VisitorLessonTests : TownRun
{
    const string Lessons = """
        [
          { "id": "lesson-give", "type": "Template", "components": [{ "type": "Tutorial", "stages": [{ "type": "GiveQuest", "requiredQuests": 2, "randomQuestCategory": "Crops" }] }] },
          { "id": "lesson-serve", "type": "Template", "components": [{ "type": "Tutorial", "stages": [{ "type": "NPCResetQuest" }, { "type": "QuestDone" }, { "type": "CitizenQuestDone" }] }] },
          { "id": "lesson-close", "type": "Template", "components": [{ "type": "Tutorial", "stages": [{ "type": "CitizenSpawnerTutHandle", "isWelcoming": false }] }] }
        ]
        """;

    public VisitorLessonTests() : base(("zz/lessons.json", Encoding.UTF8.GetBytes(Lessons)))
    {
        Enter();
        Play(30);
        WindowBase.CanOpenGlobal += window => window is UIMobsInterface;
    }

    [Fact]
    public void A_story_has_people_ask_for_what_the_player_holds()
    {
        // Leaves a single wheat. The lesson wants two orders, but only one for "wheat x1" can be
        // met from that.
        PlayerItems.Current.RemoveItem(ItemDatabase.Instance["wheat"]!.ID, Count("wheat") - 1, null, DisplayType.Hidden);
        Begin("lesson-give");
        var asked = EntityCitizen.CurrentCustomers.ToList();
        Assert.Equal(["wheat x1"], asked.SelectMany(citizen => citizen.Quest!.Tasks).Select(task => $"{task}"));
        Assert.All(asked, citizen => Assert.True(citizen.Quest!.Ready));
    }

    [Fact]
    public void A_story_waits_until_somebody_can_be_served_and_then_until_he_is()
    {
        Player.Current.level = 3;
        Play(40);
        var customer = EntityCustomer.Customers.Find(one => one.IsWaitingForQuest)!;
        var line = customer.Quest!.Tasks[0];
        PlayerItems.Current.RemoveItem(line.id, PlayerItems.Current.ItemCount(line.id), null, DisplayType.Hidden);
        var lesson = Begin("lesson-serve", customer);
        // Read again, because the lesson's first stage may have given the customer another order.
        line = customer.Quest!.Tasks[0];
        PlayerItems.Current.RemoveItem(line.id, PlayerItems.Current.ItemCount(line.id), null, DisplayType.Hidden);
        Play(1);
        PlayerItems.Current.AddItem(line, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        Play(1);
        // The goods have arrived, so the stage that waits for them is over and the last one waits
        // for the sale.
        Assert.IsType<TutorialConditionCitizenQuestDone>(lesson.currentStage);
        // Turning the order down doesn't count as serving, so the stage has to stay.
        customer.TryRejectQuest();
        Play(1);
        Assert.IsType<TutorialConditionCitizenQuestDone>(lesson.currentStage);
        customer.GiveQuest(null);
        customer.TryCompleteQuest();
        Play(1);
        Assert.Null(lesson.currentStage);
    }

    [Fact]
    public void A_story_can_close_the_town_for_newcomers()
    {
        Begin("lesson-close");
        Assert.False(CitizenSpawner.Instance!.IsEnabled);
    }

    static Tutorial Begin(string id, params EntityBase[] targets)
    {
        var lesson = Assets.Get<Template>(id).Copy().Get<Tutorial>()!;
        // Subscribed before Begin, which raises the event; added later, the targets would be
        // missing when the first stage runs.
        lesson.OnStartEvent += _ => lesson.Targets.AddRange(targets);
        lesson.Begin();
        return lesson;
    }
}
