namespace Tervik.SDK.Items;

partial class PlayerItems
{
    /// <summary>Somebody who asks the player for items, such as the book of orders.</summary>
    public interface IItemRequester
    {
        event Action? OnUpdate;

        double GetItemRequested(int itemId);
    }

    /// <summary>How many of an item all open requests ask for together.</summary>
    public double GetItemRequested(int id) => requestCount.Get(id, 0);

    public static double GetItemRequested(IItemRequester requester, int id) => requester.GetItemRequested(id);

    void FindRequesters()
    {
        requesters = [.. Player.SceneObject.GetAllInChildren<IItemRequester>(withInactive: true)];
        requestCount = new double[ItemDatabase.Instance.MaxID + 1];
        foreach (var requester in requesters)
            requester.OnUpdate += CountRequests;
        Player.OnBeforeLoad += ForgetRequests;
    }

    void CountRequests()
    {
        for (var id = 0; id < requestCount.Length; id++)
            requestCount[id] = requesters.Sum(requester => requester.GetItemRequested(id));
    }

    void ForgetRequests(Player player, bool firstLoad) => Array.Clear(requestCount);
}
