namespace Tervik.World.Advertising;

/// <summary>Gives way at the upper edge while a banner is shown there. It fills its parent.</summary>
public sealed class UIBannerSpace : Component
{
    public void MakeSpace(float size)
    {
        var height = size / (GetInParents<Canvas>(withInactive: true)?.PixelsPerUnit ?? 1);
        Place(height);
    }

    public void MakeNormal() => Place(0);

    protected override void OnStart()
    {
        BannersTervik.OnShown += MakeSpace;
        BannersTervik.OnHidden += MakeNormal;
    }

    protected override void OnDestroy()
    {
        BannersTervik.OnShown -= MakeSpace;
        BannersTervik.OnHidden -= MakeNormal;
    }

    void Place(float height)
    {
        SceneObject.Rect!.SizeDelta = new(0, -height);
        SceneObject.Rect.AnchoredPosition = new(0, -height / 2);
    }
}
