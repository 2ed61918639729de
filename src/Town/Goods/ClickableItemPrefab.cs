/*
 * Keeps the item's number in ItemId, because the Inits that only hand on a sprite leave Entry
 * untouched. The hint is therefore made from that number and not from Entry. The pulse is
 * separate: MaximazeIcon starts a tween that OnWake has set up, and its Finished handler plays it
 * back.
 */
namespace Tervik.Town.Goods;

/// <summary>An icon that is known by its item's number and can pulse.</summary>
public sealed class ClickableItemPrefab : ItemPrefab
{
    const float PulseSize = 1.2f, PulseTime = 0.15f;

    [Designer] TweenScale iconScaleTweener = null!;

    public int ItemId { get; private set; } = -1;

    public void Init(ItemData _itemData, Color _color, string _text)
    {
        ItemId = _itemData.ID;
        // An empty mask has to be passed over, since formatting with it would lose the text.
        Init(_itemData.Icon, mask == "" ? _text : string.Format(mask, _text), false);
        if (Text != null)
            Text.Color = _color;
    }

    public void Init(int _id, int _count, int _need)
    {
        (showHint, ItemId) = (true, _id);
        Init(Item.Get(_id)?.Icon, _count < _need ? BadColor : GoodColor, $"{_count}/{_need}", true);
    }

    public void Init(int _id, int _count, bool _useFontColorSettings) => Init(_id, $"{_count}", _useFontColorSettings);

    public override void Init(int _itemId, string? _text, bool _useFontColorSettings)
    {
        ItemId = _itemId;
        base.Init(_itemId, _text, _useFontColorSettings);
    }

    public void MaximazeIcon()
    {
        iconScaleTweener.ResetToBeginning();
        iconScaleTweener.PlayForward();
    }

    public void MinIcon() => Image.Transform.LocalScale = Vector3.One;

    public override void ShowHint()
    {
        if (showHint)
            GUIManager.GetWindow<UIItemHint>()?.Init(new Item(ItemId, 0), Transform);
    }

    protected override void OnWake()
    {
        (iconScaleTweener.From, iconScaleTweener.To, iconScaleTweener.Duration) = (Vector3.One, new(PulseSize), PulseTime);
        // The way back ends with IsForward false, so one pulse goes from 1 to 1.2 and back, then
        // stops.
        iconScaleTweener.Finished = tween =>
        {
            if (tween.IsForward)
                tween.PlayReverse();
        };
    }
}
