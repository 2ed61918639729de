/*
 * Passes clicks on the two page buttons on to the callbacks last given to Init.
 */
namespace Tervik.Town.Shop;

/// <summary>Turns the pages of a tab.</summary>
public sealed class ShopSubCategoryItem : Component
{
    [Designer] Button next = null!;
    [Designer] Button prev = null!;
    [Designer] Image image = null!;
    [Designer] SceneObject mask = null!;

    Action? onClickNext, onClickPrev;

    public Button Next => next;
    public Button Prev => prev;

    /// <summary>
    /// Replaces both callbacks at once; null makes that button do nothing.
    /// </summary>
    public void Init(Sprite? icon, Action? nextClick, Action? prevClick) => (image.Sprite, onClickNext, onClickPrev) = (icon, nextClick, prevClick);

    public void ElementsActive(bool active) => SceneObject.IsOn = mask.IsOn = active;

    protected override void OnEnable()
    {
        next.Clicked.Raised += TurnOn;
        prev.Clicked.Raised += TurnBack;
    }

    /// <summary>
    /// Takes back what OnEnable added; otherwise enabling it again would turn two pages with one
    /// click.
    /// </summary>
    protected override void OnDisable()
    {
        next.Clicked.Raised -= TurnOn;
        prev.Clicked.Raised -= TurnBack;
    }

    void TurnOn() => onClickNext?.Invoke();
    void TurnBack() => onClickPrev?.Invoke();
}
