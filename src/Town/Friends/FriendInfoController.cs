/*
 * Fills a panel in two steps, listening only while enabled. When the active player changes,
 * Refresh shows the name and blanks the rest; once a player is loaded, Fill adds level and
 * picture.
 */
using System.Globalization;

namespace Tervik.Town.Friends;

/// <summary>Shows the name, the level and the picture of whoever's town is shown.</summary>
public sealed class FriendInfoController : Component
{
    [Designer] Text playerName = null!;
    [Designer] Text playerLikes = null!;
    [Designer] Text playerLevel = null!;
    [Designer] Image playerPhoto = null!;
    [Designer] SceneObject noPhoto = null!;

    protected override void OnEnable()
    {
        Player.OnActiveChanged += Refresh;
        Player.OnLoaded += Fill;
        Refresh(Player.Active);
    }

    protected override void OnDisable()
    {
        Player.OnActiveChanged -= Refresh;
        Player.OnLoaded -= Fill;
    }

    void Refresh(Player player)
    {
        (playerName.Value, playerLevel.Value, playerLikes.Value) = (player.SceneObject.Name, "", "");
        (playerPhoto.Sprite, noPhoto.IsOn) = (null, true);
    }

    void Fill(Player player, bool isFirst)
    {
        (playerName.Value, playerLevel.Value) = (player.SceneObject.Name, player.level.ToString(CultureInfo.InvariantCulture));
        // The host is passed as a function because ShowPicture asks again when the picture
        // arrives, and drops it if another friend is shown by then.
        FriendsNetwork.ShowPicture(playerPhoto, noPhoto, () => UILikeInterface.Host);
    }
}
