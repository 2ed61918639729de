/*
 * Fills an icon's picture and caption and greys it by changing the image's material. The Init
 * overloads for a colour or a labeled icon go through the one that takes a sprite and a text.
 * Active hands each change to SetActive, which remembers the coloured material. With UseAnimDelay,
 * OnEnable starts a coroutine that holds the animation until the icon's turn, then plays its
 * sound.
 */
namespace Tervik.SDK.Widgets;

/// <summary>An icon with a caption. It can be greyed out.</summary>
public class IconPrefab : GUIItem
{
    Material? defaultMaterial;
    bool isActive = true;

    [Designer] public Image Image { get; set; } = null!;
    [Designer] public Text? Text { get; set; }

    /// <summary>What comes and goes with the caption; the text alone when not given.</summary>
    [Designer] public SceneObject? TextPanel { get; set; }

    /// <summary>Whether the icons of a list appear one after the other.</summary>
    [Designer] public bool UseAnimDelay { get; set; }

    [Designer] public Animator? ItemAnim { get; set; }

    /// <summary>Whether it is shown in colour.</summary>
    public bool Active
    {
        get => isActive;
        set
        {
            if (isActive == value)
                return;
            // Runs before the field changes, so an override still reads the old state from Active.
            SetActive(value);
            isActive = value;
        }
    }

    public float TextSize
    {
        get => Text?.Size ?? 0;
        set
        {
            if (Text != null)
                Text.Size = value;
        }
    }

    public void SetImage(Sprite? _sprite) => Image.Sprite = _sprite;

    public void Init(bool _playSound)
    {
        // Without sound the base Init is skipped altogether and only its flag is set.
        if (_playSound)
            base.Init();
        else
            IsInitialized = true;
    }

    public virtual void Init(Sprite? _sprite, string? _text, bool _useFontColorSettings)
    {
        // A delayed icon is heard when it appears.
        Init(_playSound: !UseAnimDelay);
        SetImage(_sprite);
        if (Text == null)
            return;
        (TextPanel ?? Text.SceneObject).IsOn = !string.IsNullOrEmpty(_text);
        Text.Value = _text ?? "";
        if (_useFontColorSettings)
            ExtendedChangeColor(StandartColor, Text);
    }

    public void Init(Sprite? _sprite, Color _color, string? _text, bool _useFontColorSettings)
    {
        // Passes false so that StandartColor isn't applied before the given colour.
        Init(_sprite, _text, false);
        if (_useFontColorSettings && Text != null)
            ExtendedChangeColor(_color, Text);
    }

    public void Init(ILabeledIcon? _iconWithText, bool _isActive, bool _useFontColorSettings)
    {
        if (_iconWithText != null)
            Init(_iconWithText.Icon, _iconWithText.Label, _useFontColorSettings);
        else
            Init(null, "?", false);
        Active = _isActive;
    }

    /// <summary>
    /// Calls SetActive directly, since the setter would skip a state equal to the field.
    /// </summary>
    protected override void OnWake() => SetActive(isActive);

    protected override void OnEnable()
    {
        if (UseAnimDelay)
            Run(Appear());
    }

    protected virtual void SetAnimSpeed(float _speed)
    {
        if (ItemAnim != null)
            ItemAnim.Speed = _speed;
    }

    protected virtual void SetActive(bool _isActive)
    {
        // Kept from the first call, before any grey is set; read later, it could be the grey
        // material itself.
        defaultMaterial ??= Image.Material ?? Material.Default;
        Image.Material = _isActive ? defaultMaterial : Materials.Get(MaterialType.Grayscale);
    }

    IEnumerator Appear()
    {
        // Speed 0 holds the animator still while the coroutine waits.
        SetAnimSpeed(0);
        yield return GUIItemAnimDelay.WaitForTurn(this);
        SetAnimSpeed(1);
        PlayAppearSound();
    }
}
