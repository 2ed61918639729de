using System.Globalization;

namespace Tervik.Town.Ruins;

/// <summary>A decoration that honours a collection. Each that is built raises a booster.</summary>
public sealed class EntityCollectionDecor : EntityBase, IExplained
{
    [Designer] ItemData[] elements = [];
    [Designer] VIP.BoosterType boosterType;
    [Designer] Item sellPrice = new(Item.Coin, 0);

    /// <summary>What belongs to the collection.</summary>
    public ItemData[] Elements => elements;
    public Item SellPrice => sellPrice;

    DecorBonusAbility? Bonus => VIP.GetBonusInfo<DecorBonusAbility>(boosterType);

    public int GetColelctedElementsCount() => elements.Count(item => PlayerItems.Current.ItemCount(item.ID) > 0);

    /// <summary>Whether each piece of its collection was found at least once.</summary>
    public static bool IsOpened(EntityData _entityData) =>
        _entityData.SerializedBahaviour is EntityCollectionDecor decor && EntityLaboratory.Current is { } laboratory && Array.TrueForAll(decor.Elements, laboratory.IsCollected);

    /// <summary>Whether there are more than the bonus counts.</summary>
    public bool AvailiableForSell() => Bonus is { } bonus && bonus.MaxPercent < bonus.SingleDecorPercent * bonus.Level;

    /// <summary>What each one does, by how much, and where that ends.</summary>
    public string GetBonusDescription()
    {
        if (Bonus is not { } bonus)
            return "";
        var (each, most) = (bonus.SingleDecorPercent.ToString(CultureInfo.InvariantCulture), bonus.MaxPercent.ToString(CultureInfo.InvariantCulture));
        return $"{bonus.Description.Replace("{0}", each)} {Language.Get("bonus_each", each, most)}";
    }

    string IExplained.Explain() => GetBonusDescription();

    /// <summary>The booster keeps what it has gained.</summary>
    public void Sell()
    {
        if (!Player.IsCurrent() || !Player.Items()!.AddItem(SellPrice, ViewGameObject, ProcessMethod.Reject, DisplayType.Normal))
            return;
        Effects.Play(ViewObjectWorldPosition, "Puff");
        Destroy(isClearing: false, removeViewObject: true);
    }

    public override void OnBuild()
    {
        base.OnBuild();
        VIP.BoosterAddLevel(boosterType);
    }

    protected override void Init()
    {
        base.Init();
        GetData<ComponentMapObjectData>()?.OnSelectFirst += TellBonus;
    }

    bool TellBonus(bool isOwn)
    {
        GUIManager.GetWindow<UICollectionDecorHint>()?.Init(this);
        return true;
    }
}
