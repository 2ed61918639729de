/*
 * Shares a picture of a building with a faked download and counts the files in the share folder,
 * first after one second and then after the clean-up.
 */
using System.Net;

namespace Tervik.Town.Tests.Sharing;

public class StoryTests : TownRun
{
    [Theory]
    [InlineData(HttpStatusCode.OK, true, 1)]
    [InlineData(HttpStatusCode.NotFound, true, 0)]
    [InlineData(HttpStatusCode.OK, false, 0)]
    public void Only_a_picture_of_the_building_is_shared_and_it_is_gone_soon_after(HttpStatusCode status, bool isPicture, int expected)
    {
        Enter();
        FriendsNetwork.Current = new FriendTests.Network { DeepLink = "https://example.org" };
        var body = isPicture ? PictureFile.WritePng(new(2, 2)) : "<html>"u8.ToArray();
        Http.Carry = (_, _) => Task.FromResult(new HttpResponseMessage(status) { Content = new ByteArrayContent(body) });
        var cottage = PlayerEntities.Current.GetEntity("cottage")!;
        new ComponentFBStories().ShareStories(cottage.ViewObject!);
        Play(1);
        Assert.Equal(expected, Pictures);
        // A failed download and a body that is no picture must each report exactly one error.
        Assert.Equal(1 - expected, TakeErrors().Count);
        // The building goes first, so the clean-up can't depend on it still being there.
        cottage.Destroy(isClearing: false, removeViewObject: true);
        Play(25);
        Assert.Equal(0, Pictures);
    }

    /// <summary>
    /// The folder may not exist yet, and listing it would then throw.
    /// </summary>
    static int Pictures => Directory.Exists(DataFolder.Path + "/share") ? Directory.GetFiles(DataFolder.Path + "/share").Length : 0;
}
