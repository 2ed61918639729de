namespace Tervik.Town.Shop;

/// <summary>Opens the build shop, perhaps at a certain place.</summary>
[StageName("Windows/OpenShop")]
public sealed class TutorialActionOpenShop : TutorialAction
{
    public enum Type { Normal, Entity, Category }

    [Designer] Type targetType;

    /// <summary>The definition, or one of the category.</summary>
    [Designer] EntityData? target;

    protected override void Begin()
    {
        if (targetType == Type.Category)
            ShopWindow.Show(target!.Category);
        else if (targetType == Type.Entity)
            ShopWindow.Show(target);
        else if (targetType == Type.Normal)
            ShopWindow.Show();
        Complete();
    }
}
