/*
 * Draws an entry's picture and text and answers presses on it. The Inits that take an entry, an
 * item or its number work out text and colour and end in the one virtual Init with a colour, which
 * stores Entry and resets the press and the badge. Pointer events count only while the icon is
 * Active: down and up play the press tween, a click goes to OnTapCustom or else to ShowHint, which
 * picks the hint by the type of Entry.
 */
namespace Tervik.Town.Goods;

/// <summary>The icon of an item or a building with a count. A tap tells more about it, unless the window has another use for taps.</summary>
public class ItemPrefab : IconPrefab, IPressHandler, IClickHandler
{
    const float PressedSize = 1.2f, PressTime = 0.15f;

    /// <summary>From this sum on, only what is needed finds room.</summary>
    const double LongestComparison = 200;

    TweenScale? pressTween;

    /// <summary>Grows while it is pressed; the picture when not given.</summary>
    [Designer] public Transform? ClickTarget { get; set; }

    [Designer] protected bool showHint { get; set; } = true;

    /// <summary>How a clickable icon writes its text, with {0} in its place.</summary>
    [Designer] protected string mask { get; set; } = "";

    /// <summary>The text has this colour while the booster is active.</summary>
    [Designer] Color bonusColor = Color.White;
    [Designer] VIP.BoosterType booster = VIP.BoosterType.None;

    [Designer] SceneObject? badge;

    /// <summary>Takes the taps in place of the hint.</summary>
    public event Action<ItemPrefab>? OnTapCustom;

    protected bool HasTapCustom => OnTapCustom != null;

    public DatabaseEntry? Entry { get; private set; }

    /// <summary>
    /// -1 stands for no entry.
    /// </summary>
    public int EntryID => Entry?.ID ?? -1;

    /// <summary>
    /// Looked for at the first use and kept; it is looked for again when OrNull no longer yields
    /// the kept one.
    /// </summary>
    protected TweenScale? PressTween => pressTween = pressTween.OrNull() ?? FindPressTween();

    /// <summary>
    /// An override has to call this one, since Entry can be set only in this class and the hint
    /// depends on it.
    /// </summary>
    public virtual void Init(DatabaseEntry? _entry, Color _color, string? _text, bool _isActive, bool _useFontColorSettings)
    {
        Init(_playSound: !UseAnimDelay);
        // An icon that is filled again while pressed shrinks back to its usual size.
        PlayReverse(false);
        Active = _isActive;
        Entry = _entry;
        SetImage(_entry?.Icon);
        if (TextPanel != null)
            TextPanel.IsOn = !string.IsNullOrEmpty(_text);
        if (Text != null)
        {
            Text.Value = _text ?? "";
            if (_useFontColorSettings)
                ExtendedChangeColor(_color, Text);
            // Set with or without the font settings; an unlocked booster's colour takes the place
            // even of the good or bad one.
            Text.Color = VIP.BoosterIsUnlocked(booster) ? bonusColor : _color;
        }
        SetBadge(false, null);
    }

    public void Init(DatabaseEntry? _entry, string? _text, bool _isActive, bool _useFontColorSettings) =>
        Init(_entry, StandartColor, _text, _isActive, _useFontColorSettings);

    /// <summary>Compares what the player has with what it takes.</summary>
    public virtual void Init(DatabaseEntry? _entry, double _needed, double _owned, bool _isActive, bool _useFontColorSettings)
    {
        // The limit is on the sum: 120 needed and 80 owned make 200, so only the 120 is shown,
        // while 120 and 79 still show both, owned first. The colour tells in either case whether
        // it is enough.
        var text = _needed + _owned >= LongestComparison ? _needed.ToStringShortened() : $"{_owned.ToStringShortened()}/{_needed.ToStringShortened()}";
        Init(_entry, _owned >= _needed ? GoodColor : BadColor, text, _isActive, _useFontColorSettings);
    }

    public void Init(Item? _item, bool _showWithOwnedCount, bool _isActive, bool _useFontColorSettings) =>
        Init(_item?.Data, _item?.Count ?? 0, _showWithOwnedCount, _isActive, _useFontColorSettings);

    public void Init(ItemData? _itemData, double _count, bool _showWithOwnedCount, bool _isActive, bool _useFontColorSettings)
    {
        // Without an item the icon shows a question mark, and Entry becomes null, so a tap brings
        // no hint.
        if (_itemData == null)
            Init(null, StandartColor, "?", _isActive, true);
        else if (_showWithOwnedCount)
            Init(_itemData, _count, PlayerItems.Current.ItemCount(_itemData.ID), _isActive, _useFontColorSettings);
        else
            Init(_itemData, Text?.Color ?? StandartColor, _count.ToStringShortened(), _isActive, _useFontColorSettings);
    }

    public virtual void Init(int _itemId, string? _text, bool _useFontColorSettings) =>
        Init(Item.Get(_itemId), _text, true, _useFontColorSettings);

    public void Init(Sprite? _sprite, DatabaseEntry? _entry, string? _text, bool _useFontColorSettings)
    {
        Init(_sprite, _text, _useFontColorSettings);
        // The Init with a sprite knows nothing of the entry; without this line the hint would
        // still tell of the former one.
        Entry = _entry;
    }

    public void PlayForward(bool _instant) => PlayPress(true, _instant);

    public void PlayReverse(bool _instant) => PlayPress(false, _instant);

    /// <summary>Counts from the usual number to one with a bonus.</summary>
    public void BonusMode(int _fromValue, int _targetValue)
    {
        if (Text == null)
            return;
        // Without a CounterText the text stays at this starting number.
        Text.Value = $"{_fromValue}";
        Text.Get<CounterText>()?.RunCounter(_fromValue, _targetValue);
    }

    public void SetBadge(bool _visible, string? _text)
    {
        if (badge == null)
            return;
        badge.IsOn = _visible;
        // A null text leaves the label as it was. Inactive children are searched too, because the
        // badge may just have been switched off.
        if (_text != null && badge.GetInChildren<Text>(withInactive: true) is { } label)
            label.Value = _text;
    }

    public void PlayAnimation(string _name) => ItemAnim?.Play(_name);

    public virtual void ShowHint()
    {
        if (!showHint)
            return;
        // Money gets no hint, nor does an entry that is neither an item nor a building.
        if (Entry is ItemData { Settings.IsCurrency: false } item)
            GUIManager.GetWindow<UIItemHint>()?.Init(item, Transform);
        else if (Entry is EntityData building)
            GUIManager.GetWindow<UIItemHint>()?.Init(building, Transform);
    }

    public virtual void HideHint() => GUIManager.CloseWindow<UIItemHint>();

    public virtual void OnPointerDown(PointerEvent pointer)
    {
        if (Active)
            PlayForward(false);
    }

    public virtual void OnPointerUp(PointerEvent pointer)
    {
        if (Active)
            PlayReverse(false);
    }

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        if (!Active)
            return;
        // Any subscriber replaces the hint altogether, so it has to call ShowHint itself if it
        // wants both.
        if (OnTapCustom != null)
            OnTapCustom(this);
        else
            ShowHint();
    }

    protected override void OnWake()
    {
        // The picture has to be put in before a press tween is looked for, as there is none
        // without a target.
        ClickTarget ??= Image.Transform;
        base.OnWake();
    }

    void PlayPress(bool isPressed, bool isInstant)
    {
        if (PressTween is not { } tween)
            return;
        tween.Play(isPressed);
        if (!isInstant)
            return;
        if (isPressed)
            tween.JumpToEnd();
        else
            tween.ResetToBeginning();
        // Play has started the tween, so it is switched off to rest at the end where it was just
        // put.
        tween.IsEnabled = false;
    }

    TweenScale? FindPressTween()
    {
        if (ClickTarget.OrNull() is not { } target)
            return null;
        // A tween that is already on the target is used with its own sizes and time; PressedSize
        // and PressTime apply only to an added one.
        if (target.SceneObject.Get<TweenScale>() is { } own)
            return own;
        // Starts disabled, so that the icon does not grow before somebody presses it.
        var added = target.SceneObject.Add<TweenScale>();
        (added.IsEnabled, added.From, added.To, added.Duration) = (false, Vector3.One, new(PressedSize), PressTime);
        return added;
    }
}
