/*
 * Checks the plate that shows how long work still takes and offers to finish it for gems or a
 * video. The constructor clears what lies on the fields and sows wheat, so each test begins with
 * fields that grow. Some tests tap a field to open the plate, others open it directly with an end
 * time, a length, a title and callbacks for payment and price. The last one leaves the plate aside
 * and asks for the next field.
 */
namespace Tervik.Town.Tests.Waiting;

public class WaitingTests : SweepRun
{
    readonly List<EntityFarm> fields;

    public WaitingTests()
    {
        // Turned round, so fields[0] is the last one that All returns; the tests rely on this
        // order.
        fields = [.. All("field").AsEnumerable().Reverse().Cast<EntityFarm>()];
        foreach (var field in fields)
        {
            field.jobs.ClearDrop();
            field.jobs.AddJob(The("wheat"));
        }
    }

    static UIProgressInterface Plate => GUIManager.GetWindow<UIProgressInterface>()!;

    [Fact]
    public void A_growing_field_tells_how_long_it_takes_and_ripens_for_gems_and_the_next_one_follows()
    {
        Tap(fields[0]);
        Assert.Contains("Wheat", UIProbe.Texts(Plate.SceneObject));
        Assert.Contains("x3", UIProbe.Texts(Plate.SceneObject));
        var button = UIProbe.PixelOf(UIProbe.Find("Speed up", UIProbe.Find("Main", Plate.SceneObject) ?? Plate.SceneObject.Find("Plate/Main"))!);
        Click(button);
        // A double click pays for one field, not for the next one too.
        Click(button);
        Play(1);
        // One of 20 gems is gone although the button was clicked twice, and the plate is still
        // open for the next field.
        Assert.Equal(19, Count("gem"));
        Assert.True(fields[0].IsReady());
        Assert.True(Plate.IsOpened);
    }

    [Fact]
    public void All_fields_ripen_together_for_less()
    {
        Tap(fields[0]);
        Click(UIProbe.PixelOf(UIProbe.Find("Speed up", Plate.SceneObject.Find("Plate/All"))!));
        Play(1);
        // Two gems for all fields together, where a single one costs one.
        Assert.Equal(18, Count("gem"));
        Assert.All(fields, field => Assert.True(field.IsReady()));
    }

    [Fact]
    public void A_video_counts_for_the_other_fields_when_one_ripens_before_its_end()
    {
        Player.Current.level = 3;
        var isPlaying = false;
        AdsTervik.AllowSkipVideos += (ref bool isAllowed, string _) =>
        {
            // Allowing the skip makes the video count at once. The first field ripens in this very
            // call, in the middle of the video, and the others must still get their reward.
            isAllowed = true;
            if (isPlaying)
                fields[0].jobs.DoCurrentJob();
        };
        Tap(fields[0]);
        // Raised only after the tap, so that a question asked while the plate opens doesn't ripen
        // the field.
        isPlaying = true;
        Click(UIProbe.PixelOf(UIProbe.Find("Video", Plate.SceneObject.Find("Plate/All"))!));
        Assert.All(fields, field => Assert.True(field.IsReady()));
        Assert.Equal(20, Count("gem"));
    }

    [Fact]
    public void The_plate_goes_when_the_work_is_done()
    {
        Tap(fields[0]);
        // Long enough for the wheat to ripen by itself.
        Play(16);
        Assert.False(Plate.IsOpened || Plate.IsActive);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(3, false)]
    public void Only_what_is_free_stands_in_the_middle_of_its_button(int price, bool isInMiddle)
    {
        Plate.Open(Clocks.time + 60, 60, "Fair", () => { }, () => price, null);
        Play(1);
        var button = Plate.SceneObject.Find("Plate/Main/Speed up")!;
        // Compares the middle of the label with that of the button; less than one pixel apart
        // counts as centred.
        var distance = UIProbe.PixelOf(button.Find("Content/Label")!).X - UIProbe.PixelOf(button).X;
        Assert.Equal(isInMiddle, MathF.Abs(distance) < 1);
    }

    [Fact]
    public void A_timer_of_its_own_is_never_free_for_a_video_and_never_opens_late()
    {
        var paid = 0;
        // An end that has already passed opens nothing. The third call is refused as well, because
        // "Fair" is still showing and must stay.
        Assert.False(Plate.Open(Clocks.time - 1, 60, "Late", null, null, null));
        Assert.True(Plate.Open(Clocks.time + 60, 60, "Fair", () => paid++, () => 3, null));
        Assert.False(Plate.Open(Clocks.time + 60, 60, "Other", null, null, null));
        Play(0.5);
        Assert.Contains("Fair", UIProbe.Texts(Plate.SceneObject));
        Assert.False(Plate.SceneObject.Find("Plate/All")!.IsActive);
        Click(UIProbe.PixelOf(UIProbe.Find("Speed up", Plate.SceneObject)!));
        // The plate only calls back; the price of 3 is asked for through the other callback.
        Assert.Equal(1, paid);
    }

    [Fact]
    public void The_next_building_is_looked_for_by_what_it_makes()
    {
        fields[0].jobs.ClearJobs();
        fields[1].jobs.ClearJobs();
        fields[0].jobs.AddJob(The("corn"));
        fields[1].jobs.AddJob(The("carrot"));
        // From the corn field the search for corn goes on to fields[1], though carrots grow there;
        // from fields[1] it finds the corn in fields[0]. An id that fits nothing gives null.
        Assert.Equal(fields[1], ComponentJobQueueDataHelper.GetNextByCategory(fields[0], true, The("corn").ID));
        Assert.Equal(fields[2], ComponentJobQueueDataHelper.GetNextByCategory(fields[1], true, The("carrot").ID));
        Assert.Equal(fields[0], ComponentJobQueueDataHelper.GetNextByCategory(fields[1], true, The("corn").ID));
        Assert.Null(ComponentJobQueueDataHelper.GetNextByCategory(fields[1], true, 9999));
    }
}
