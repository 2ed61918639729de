using System.Globalization;

namespace Tervik.Town.Friends;

/// <summary>Tells whose town it is, while the player visits somebody.</summary>
public sealed class UILikeInterface : WindowBase
{
    [Designer] Text name = null!;
    [Designer] Text level = null!;
    [Designer] Image image = null!;

    /// <summary>In the place of the picture until it has come.</summary>
    [Designer] SceneObject noImage = null!;

    /// <summary>The friend whose town is shown, if it is a friend's.</summary>
    internal static IFriend? Host => FriendsNetwork.Current?.Friends.FirstOrDefault(friend => friend.Id == Player.Active.UserId);

    public override void Initialize()
    {
        base.Initialize();
        Player.OnAfterLoaded += OnLoaded;
    }

    protected override void OnDestroy() => Player.OnAfterLoaded -= OnLoaded;

    protected override void OnOpen()
    {
        base.OnOpen();
        FriendsNetwork.Current?.OnFriendsLoaded += Fill;
        Fill();
    }

    protected override void OnClose()
    {
        FriendsNetwork.Current?.OnFriendsLoaded -= Fill;
        base.OnClose();
    }

    void OnLoaded(Player player, bool isFirst)
    {
        Close();
        if (!player.IsCurrent())
            Open();
    }

    /// <summary>Somebody who is no friend any more is shown by what his town tells.</summary>
    void Fill()
    {
        var host = Host;
        (name.Value, level.Value) = (host?.Name ?? Player.Active.SceneObject.Name, (host?.Level ?? Player.Active.level).ToString(CultureInfo.InvariantCulture));
        FriendsNetwork.ShowPicture(image, noImage, () => Host);
    }
}
