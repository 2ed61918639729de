namespace Tervik.Town.HUD;

/// <summary>Buttons below this one are only of use in the own town, but for the one that leads there.</summary>
public sealed class HomeButtons : Component
{
    protected override void OnEnable()
    {
        Player.OnActiveChanged += Refresh;
        Refresh(Player.Active);
    }

    protected override void OnDisable() => Player.OnActiveChanged -= Refresh;

    void Refresh(Player? shown)
    {
        var isHome = shown is null || shown.IsCurrent();
        foreach (var button in Transform.Children)
            if (button.Get<ShopButton>() == null)
            {
                var group = button.SceneObject.GetOrAdd<CanvasGroup>();
                (group.Alpha, group.CatchesPointer) = (isHome ? 1 : 0, isHome);
            }
    }
}
