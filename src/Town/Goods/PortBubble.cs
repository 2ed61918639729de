namespace Tervik.Town.Goods;

/// <summary>Floats over a crate or a box and tells what has to go into it, and how much of that the player has.</summary>
public sealed class PortBubble : GUIItem, IClickable
{
    const string Enough = "ClickIcoAnim", TooFew = "ClickIcoStop";

    [Designer] Text CountText = null!;
    [Designer] Image ItemImage = null!;

    /// <summary>Has the clips "ClickIcoAnim", for when there is enough, and "ClickIcoStop".</summary>
    [Designer] ClipPlayer MyAnimation = null!;

    bool _enough;
    Item? _myItem;
    Action? onTap;

    public bool Active { set => SceneObject.IsOn = value; }

    /// <summary>Shows an item, but only in the player's own town.</summary>
    public void Init(Item item, Action? onTap)
    {
        var isHome = Player.IsCurrent(Player.Active);
        Active = isHome;
        if (!isHome)
            return;
        (_myItem, this.onTap) = (item, onTap);
        Refresh();
    }

    public void Refresh()
    {
        if (_myItem is not { } item)
            return;
        Init();
        var held = PlayerItems.Current.ItemCount(item.id);
        _enough = item.Count <= held;
        ItemImage.Sprite = item.Icon;
        (CountText.Color, CountText.Value) = (_enough ? GoodColor : BadColor, $"{held.ToPlainString()}/{item.Count.ToPlainString()}");
        MyAnimation.Play(_enough ? Enough : TooFew);
    }

    public void OnTap() => onTap?.Invoke();

    protected override void OnEnable()
    {
        base.OnEnable();
        PlayerItems.ItemsUpdatedEventGlobal += OnItems;
        Refresh();
    }

    protected override void OnDisable()
    {
        PlayerItems.ItemsUpdatedEventGlobal -= OnItems;
        base.OnDisable();
    }

    void OnItems(Player player, int id, double change)
    {
        if (id == _myItem?.id)
            Refresh();
    }
}
