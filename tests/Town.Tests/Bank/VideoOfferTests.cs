/*
 * Checks that an item offered for a video is refused while the storage has no room for it, before
 * any video is shown.
 */
namespace Tervik.Town.Tests.Bank;

public class VideoOfferTests : TownRun
{
    [Fact]
    public void Nobody_watches_a_video_for_bricks_that_find_no_room()
    {
        Enter();
        Player.Current.level = 3;
        var videos = 0;
        AdsTervik.AllowSkipVideos += (ref bool isAllowed, string _) => isAllowed = true;
        AdsTervik.OnVideoShown += (_, _, _) => videos++;
        var (barn, brick) = (PlayerItems.Current.Storages[0], new Item(ItemDatabase.Instance["brick"], 2));
        // Fills the first storage to its last place, so that not even one more brick fits.
        PlayerItems.Current.AddItem(brick.id, barn.Size.Value - barn.CurrentAmount, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        var held = Count("brick");
        VideoOfferQuestController.QuestButtonPressed("item", brick);
        Play(0.5);
        Assert.Contains("Make room for 125 things", TextsInSight());
        Assert.Equal((0, held), (videos, Count("brick")));
        PlayerItems.Current.RemoveItem(brick.id, 2, null, DisplayType.Hidden);
        // Two bricks have just left, so the two offered fit exactly: held - 2 + 2 is held again.
        VideoOfferQuestController.QuestButtonPressed("item", brick);
        Assert.Equal(held, Count("brick"));
    }
}
