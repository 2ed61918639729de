namespace Tervik.Town.Ruins;

/// <summary>Tells over a decoration what it is good for, and buys back the ones too many.</summary>
public sealed class UICollectionDecorHint : UIHint
{
    [Designer] Text titleText = null!;
    [Designer] Text descriptionText = null!;
    [Designer] Text priceText = null!;
    [Designer] Image priceIcon = null!;
    [Designer] Button sellButton = null!;

    EntityCollectionDecor? entityCollectionDecor;

    /// <summary>Goes there first.</summary>
    public void Init(EntityCollectionDecor decor)
    {
        GameCamera.Instance.Show(decor.ViewObjectWorldPosition, 0, false);
        GameCamera.OnCameraReach += () =>
        {
            // The player may have turned to something else meanwhile, even to another town.
            if (decor.ViewObject.IsAlive() && !GUIManager.AnyWindowsOpened(ignoreSecondary: true))
                Appear(decor);
        };
    }

    /// <summary>Opens wherever the camera is.</summary>
    public void Appear(EntityCollectionDecor decor)
    {
        entityCollectionDecor = decor;
        (titleText.Value, descriptionText.Value) = (decor.name.Localize(), decor.GetBonusDescription());
        (priceText.Value, priceIcon.Sprite) = (decor.SellPrice.Count.ToStringShortened(), decor.SellPrice.Icon);
        sellButton.SceneObject.IsOn = decor.Player.IsCurrent() && decor.AvailiableForSell();
        if (Open())
            OnInit(decor.ViewObjectTransform);
    }

    public void ShowSellConfirmation()
    {
        Close();
        var question = UIConfirmAction.Instance;
        question.Open();
        question.Init(entityCollectionDecor!.Sell, null, "sell_decor");
    }

    public override void Initialize()
    {
        base.Initialize();
        sellButton.Clicked.Raised += ShowSellConfirmation;
    }
}
