namespace Tervik.Town.Fair;

/// <summary>Shows at the stall whether the trader is there, what he is selling elsewhere, and that he has brought coins.</summary>
public sealed class EntityTraderView : Component, IEntityView
{
    const string CoinKey = "coin";

    /// <summary>These play "on" while goods are being sold, "off" while none are, and "start" and "end" between.</summary>
    [Designer] Animator[] Animators = [];

    /// <summary>Pictures of what is being sold.</summary>
    [Designer] SpriteRenderer[] Images = [];
    [Designer] SpriteRenderer[] ImagesSpecial = [];

    /// <summary>Whether a tap takes the coins before it opens the window.</summary>
    [Designer] bool CollectOnTap = true;

    EntityTrader? trd;
    bool isIdle;

    public void Init(EntityBase? _base, EntityData _data)
    {
        trd = _base as EntityTrader;
        if (trd == null)
            return;
        trd.OnSend += OnSend;
        trd.OnAvailable += OnAvailable;
        trd.OnItemUpdate += RefreshSoldItems;
        trd.OnGotReward += CheckRewards;
        trd.OnRewardReady += CheckRewards;
        if (CollectOnTap)
            trd.Map?.OnSelectFirst += DoCollect;
        CheckRewards(null);
    }

    public void SetIdle(bool active)
    {
        isIdle = !active;
        PlayAnimLater(active ? "on" : "off");
    }

    /// <summary>Takes the coins. False when there are none to take.</summary>
    public bool DoCollect(bool _b) => trd is { IsPendingReward: true, IsAvailable: true } && trd.GetReward();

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
        if (trd!.IsPendingReward)
            Bubbles.ShowCustom(Transform, CoinKey, BubblesObsolete.BDrop(Item.Coin.Icon, () => trd.Map?.OnObjectSelect())!);
        RefreshSoldItems();
    }

    public void RefreshSoldItems()
    {
        var selling = trd!.GetItemsBeeingSold();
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
            PlayAnimLater(trd is { IsRepaired: true, IsSold: true } ? "off" : "on");
    }

    /// <summary>Plays the last of what is asked for in a frame.</summary>
    public void PlayAnimLater(string _animName)
    {
        StopRoutines();
        Run(PlayNext(_animName));
    }

    protected override void OnDestroy()
    {
        if (trd == null)
            return;
        trd.OnSend -= OnSend;
        trd.OnAvailable -= OnAvailable;
        trd.OnItemUpdate -= RefreshSoldItems;
        trd.OnGotReward -= CheckRewards;
        trd.OnRewardReady -= CheckRewards;
        trd.Map?.OnSelectFirst -= DoCollect;
        trd = null;
    }

    IEnumerator PlayNext(string state)
    {
        yield return null;
        foreach (var animator in Animators)
            animator.Play(state);
    }
}
