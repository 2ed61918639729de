namespace Tervik.Town.Ruins;

/// <summary>Tells inside the window of ruins what their next level brings.</summary>
public sealed class UIRuinsHint : Component, IClickHandler
{
    [Designer] ClipPlayer Animation = null!;
    [Designer] SceneObject nextRuinPanel = null!;
    [Designer] Image nextRuin = null!;
    [Designer] Text ruinName = null!;

    /// <summary>The item of which there will be more.</summary>
    [Designer] GUIList bonusList = null!;

    public void ShowAncient(EntityData _data)
    {
        Show(isRuin: true);
        (nextRuin.Sprite, ruinName.Value) = (_data.IconGUI, _data.Name.CapitalLocalize());
    }

    public void ShowBonusInfo(ItemData _rewardItem, int _addedChance)
    {
        Show(isRuin: false);
        bonusList.GetItem<ItemPrefab>(0, true)!.Init(_rewardItem, $"+{_addedChance}%", true, true);
    }

    public void OnPointerClick(PointerEvent pointer) => Hide();

    /// <summary>The end of the animation calls it.</summary>
    public void AnimatorFinish() => SceneObject.IsOn = false;

    protected override void OnEnable() => GUIManager.OnWindowClosed += Hide;

    protected override void OnDisable() => GUIManager.OnWindowClosed -= Hide;

    void Show(bool isRuin)
    {
        SceneObject.IsOn = true;
        nextRuinPanel.IsOn = isRuin;
        bonusList.Clear();
    }

    void Hide(WindowBase closed) => Hide();

    void Hide() => Animation.Play("Hide");
}
