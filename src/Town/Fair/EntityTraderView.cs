namespace Tervik.Town.Fair;

/// <summary>Shows at the stall whether the trader is there, what he is selling elsewhere, and that he has brought coins.</summary>
public sealed class EntityTraderView : ViewOf<EntityTrader>
{
    const string CoinKey = "coin";

    /// <summary>These play "on" while goods are being sold, "off" while none are, and "start" and "end" between.</summary>
    [Designer] Animator[] Animators = [];

    /// <summary>Pictures of what is being sold.</summary>
    [Designer] SpriteRenderer[] Images = [];
    [Designer] SpriteRenderer[] ImagesSpecial = [];

    /// <summary>Whether a tap takes the coins before it opens the window.</summary>
    [Designer] bool CollectOnTap = true;

    bool isIdle;

    public void SetIdle(bool active)
    {
        isIdle = !active;
        PlayAnimLater(active ? "on" : "off");
    }

    /// <summary>Takes the coins. False when there are none to take.</summary>
    public bool DoCollect(bool _b) => Owner is { IsPendingReward: true, IsAvailable: true } && Owner.GetReward();

    public void OnAvailable()
    {
        FestivalFireworks.Play();
        PlayAnimLater("end");
        CheckRewards(null);
    }

    public void OnSend()
    {
        PlayAnimLater("start");
        RefreshSoldItems();
    }

    public void CheckRewards(Item? _item)
    {
        Bubbles.Hide(Transform, CoinKey, 0);
        if (Owner!.IsPendingReward)
            Bubbles.ShowCustom(Transform, CoinKey, BubblesObsolete.BDrop(Item.Coin.Icon, () => Owner.Map?.OnObjectSelect())!);
        RefreshSoldItems();
    }

    public void RefreshSoldItems()
    {
        var selling = Owner!.GetItemsBeeingSold();
        var pool = new List<EntityTrader.ItemTimed>();
        for (var i = Images.Length - 1; i >= 0; i--)
        {
            if (pool.Count == 0)
                pool.AddRange(selling);
            var item = pool.Count > 0 ? Chance.Pick(pool) : null;
            pool.Remove(item!);
            Images[i].Sprite = item?.Icon;
        }
        if (selling.Count == 0)
            foreach (var image in ImagesSpecial)
                image.Sprite = null;
        if (!isIdle)
            PlayAnimLater(Owner is { IsRepaired: true, IsSold: true } ? "off" : "on");
    }

    /// <summary>Plays the last of what is asked for in a frame.</summary>
    public void PlayAnimLater(string _animName)
    {
        StopRoutines();
        Run(PlayNext(_animName));
    }

    protected override void Listen(EntityTrader owner)
    {
        owner.OnSend += OnSend;
        owner.OnAvailable += OnAvailable;
        owner.OnItemUpdate += RefreshSoldItems;
        owner.OnGotReward += CheckRewards;
        owner.OnRewardReady += CheckRewards;
        if (CollectOnTap)
            owner.Map?.OnSelectFirst += DoCollect;
        CheckRewards(null);
    }

    protected override void Ignore(EntityTrader owner)
    {
        owner.OnSend -= OnSend;
        owner.OnAvailable -= OnAvailable;
        owner.OnItemUpdate -= RefreshSoldItems;
        owner.OnGotReward -= CheckRewards;
        owner.OnRewardReady -= CheckRewards;
        owner.Map?.OnSelectFirst -= DoCollect;
    }

    IEnumerator PlayNext(string state)
    {
        yield return null;
        foreach (var animator in Animators)
            animator.Play(state);
    }
}
