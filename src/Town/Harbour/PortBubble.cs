/*
 * Compares what a crate needs with what the player owns, and passes taps on to the callback given
 * to Init. Init stores the item and switches the bubble on, and Refresh works out text, colour and
 * clip. While enabled, it refreshes whenever the player's stock of that item changes.
 */
namespace Tervik.Town.Harbour;

/// <summary>Tells over a crate what goes into it, and how much of that the player has.</summary>
public sealed class PortBubble : GUIItem, IClickable
{
    const string EnoughClip = "ClickIcoAnim", MissingClip = "ClickIcoStop";

    [Designer] Text CountText = null!;
    [Designer] Image ItemImage = null!;
    [Designer] ClipPlayer MyAnimation = null!;

    bool _enough;
    Item? _myItem;
    Action? onTap;

    public bool Active { set => SceneObject.IsOn = value; }

    /// <summary>Nobody fills the crates of his friends.</summary>
    public void Init(Item item, Action? onTap)
    {
        if (!Player.IsCurrent(Player.Active))
            return;
        (_myItem, this.onTap) = (item, onTap);
        Active = true;
        Refresh();
    }

    public void Refresh()
    {
        if (_myItem == null)
            return;
        Init();
        var owned = PlayerItems.Current.ItemCount(_myItem.id);
        // Having exactly enough counts: 5 owned of 5 shows "5/5" in the good colour, 4 shows "4/5"
        // in the bad one.
        _enough = _myItem.Count <= owned;
        ItemImage.Sprite = _myItem.Icon;
        CountText.Value = $"{owned}/{_myItem.Count}";
        CountText.Color = _enough ? GoodColor : BadColor;
        PlayClip();
    }

    public void OnTap() => onTap?.Invoke();

    protected override void OnEnable()
    {
        PlayerItems.ItemsUpdatedEventGlobal += OnItemsUpdated;
        PlayClip();
    }

    protected override void OnDisable() => PlayerItems.ItemsUpdatedEventGlobal -= OnItemsUpdated;

    void PlayClip() => MyAnimation.Play(_enough ? EnoughClip : MissingClip);

    void OnItemsUpdated(Player player, int id, double count)
    {
        // The event is global, so changes for other players or items are passed over.
        if (player.IsCurrent() && id == _myItem?.id)
            Refresh();
    }
}
