using System.Globalization;

namespace Tervik.Town.Workshops;

/// <summary>A place in a workshop's queue: taken, free, or for sale.</summary>
public sealed class TaskItem : GUIItem
{
    [Designer] Text emptyText = null!;
    [Designer] Text priceText = null!;
    [Designer] Image image = null!;

    /// <summary>Buys the place.</summary>
    [Designer] Button OpenClotButton = null!;

    /// <param name="sprite">What waits there; null for nothing.</param>
    public void Init(Sprite? sprite)
    {
        OpenClotButton.SceneObject.IsOn = false;
        emptyText.SceneObject.IsOn = sprite == null;
        (image.SceneObject.IsOn, image.Sprite) = (sprite != null, sprite);
    }

    public void Init(Action onClick, int price)
    {
        OpenClotButton.Clicked.Clear();
        OpenClotButton.Clicked.Raised += onClick;
        OpenClotButton.SceneObject.IsOn = true;
        priceText.Value = price.ToString(CultureInfo.InvariantCulture);
        emptyText.SceneObject.IsOn = image.SceneObject.IsOn = false;
    }
}
