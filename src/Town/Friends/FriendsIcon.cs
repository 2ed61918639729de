namespace Tervik.Town.Friends;

/// <summary>A friend. A tap visits his town, once that is known.</summary>
public sealed class FriendsIcon : GUIItem, IPooledScrollPanelItem
{
    const int LongestName = 12;

    enum Marks { GiftTaken, Gift, Waiting }

    [Designer] Text name = null!;
    [Designer] Image image = null!;

    /// <summary>In the place of the picture until it has come.</summary>
    [Designer] SceneObject noImage = null!;
    [Designer] Button inviteButton = null!;
    [Designer] ModeSwitcher modeSwitcher = null!;

    Material? defaultMaterial;

    public IFriend? MyFriend { get; private set; }
    public object? Data { get; set; }

    public void OnShow()
    {
        if (Data is IFriend friend)
            Init(friend);
    }

    public void OnHide() { }

    public void Init(IFriend friend)
    {
        MyFriend = friend;
        FriendsNetwork.ShowPicture(image, noImage, () => MyFriend);
        SetName(friend);
        RefreshStatus();
    }

    /// <summary>A long name is cut after its first word, but for the neighbour's, which is no first name.</summary>
    public void SetName(IFriend friend) =>
        name.Value = friend.Name.Length > LongestName && !SocialManager.IsBot(friend.Id) && friend.Name.IndexOf(' ') is > 0 and var end ? friend.Name[..end] : friend.Name;

    public void RefreshStatus()
    {
        if (MyFriend is not { } friend)
            return;
        var status = Players.IsOnTheWayTo(friend) ? FriendStatus.WaitingForResponse : friend.Status;
        image.Material = status == FriendStatus.Available ? defaultMaterial : Materials.Get(MaterialType.Grayscale);
        modeSwitcher.Mode = (int)(status == FriendStatus.WaitingForResponse ? Marks.Waiting : friend.HasGift ? Marks.Gift : Marks.GiftTaken);
    }

    /// <summary>Sets out to the friend who has answered, if the player still waits for that. Who finds no town there can ask for one.</summary>
    public void CheckResponse(IFriend friend, FriendStatus status)
    {
        friend.OnServerResponse -= CheckResponse;
        if (GUIManager.IsWindowOpened<UIFriendsInterface>())
            FriendsNetwork.Current?.Visit(friend);
        RefreshStatus();
    }

    protected override void OnWake()
    {
        defaultMaterial = image.Material;
        inviteButton.Clicked.Raised += Visit;
    }

    void Visit()
    {
        if (MyFriend is not { } friend || FriendsNetwork.Current is not { } network)
            return;
        if (friend.Status == FriendStatus.Available)
            network.Visit(friend);
        else
        {
            friend.OnServerResponse -= CheckResponse;
            friend.OnServerResponse += CheckResponse;
            if (friend.Status == FriendStatus.WaitingForResponse)
                SoaringText.Show(Language.Get("friendLoading"), 1);
            else
                network.RequestTown(friend);
        }
        RefreshStatus();
    }
}
