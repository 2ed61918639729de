namespace Tervik.SDK.Widgets;

/// <summary>The button of a tab, with a badge that counts what is new there.</summary>
public class TabItem : GUIItem
{
    [Designer] Image icon = null!;
    [Designer] Text? tabName;
    [Designer] Image tabImage = null!;

    /// <summary>Its parent is the badge.</summary>
    [Designer] Text? CountOfNew;

    [Designer] Button myButton = null!;

    /// <summary>Has the clips "Pressed" and "Normal".</summary>
    [Designer] ClipPlayer? anims;

    /// <summary>Has the parameter "IsSelected".</summary>
    [Designer] Animator? animsNew;

    /// <summary>Whether the selected tab is drawn above everything else.</summary>
    [Designer] bool switchMaterials = true;

    Action<int>? onClick;
    bool exActive;

    /// <summary>What the tab stands for.</summary>
    public int CatNo { get; private set; }

    public void Init(Sprite? pIcon, int pCountNew, bool pActivate, int pCatNo, Action<int>? pOnClick, string pName)
    {
        Init(pIcon, pName, pActivate, pCatNo, pOnClick);
        ShowCount(pCountNew);
        if (tabName != null)
            tabName.Value = pName;
    }

    /// <summary>Leaves name and badge as they are.</summary>
    public void Init(Sprite? pIcon, string pName, bool pActivate, int pCatNo, Action<int>? pOnClick)
    {
        base.Init();
        (onClick, CatNo, icon.Sprite) = (pOnClick, pCatNo, pIcon);
        PlayAnim(pActivate);
    }

    /// <param name="pCountNew">-1 leaves the badge as it is.</param>
    public void Reset(bool pActivate, int pCountNew)
    {
        PlayAnim(pActivate);
        if (pCountNew != -1)
            ShowCount(pCountNew);
    }

    protected override void OnEnable() => myButton.Clicked.Raised += OnClick;

    protected override void OnDisable()
    {
        myButton.Clicked.Raised -= OnClick;
        PlayAnim(false);
    }

    void OnClick()
    {
        onClick?.Invoke(CatNo);
        AudioController.Play(AudioController.SoundUITap, 1);
    }

    void PlayAnim(bool pActivate)
    {
        if (exActive == pActivate)
            return;
        exActive = pActivate;
        anims?.Play(pActivate ? "Pressed" : "Normal");
        animsNew?.SetBool("IsSelected", pActivate);
        if (switchMaterials)
            tabImage.Material = icon.Material = pActivate ? Materials.Get(MaterialType.UIPostDraw) : null;
    }

    void ShowCount(int count)
    {
        if (CountOfNew == null)
            return;
        CountOfNew.Transform.Parent!.SceneObject.IsOn = count >= 1;
        CountOfNew.Value = count.ToString();
    }
}
