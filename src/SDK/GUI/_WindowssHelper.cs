using static Tervik.SDK.GUI.WindowBase;

namespace Tervik.SDK.GUI;

public static class _WindowssHelper
{
    public static bool IsManualCloseOnly(this WindowSettings settings) => settings.HasFlag(WindowSettings.ManualCloseOnly);
    public static bool IsNoCloseallOnOpen(this WindowSettings settings) => settings.HasFlag(WindowSettings.NoCloseallOnOpen);
    public static bool IsHideDarkBack(this WindowSettings settings) => settings.HasFlag(WindowSettings.HideDarkBack);
    public static bool IsTransparentBack(this WindowSettings settings) => settings.HasFlag(WindowSettings.UseTransparentBack);
    public static bool IsVignetteBack(this WindowSettings settings) => settings.HasFlag(WindowSettings.UseVignetteBack);
    public static bool IsHideMainUI(this WindowSettings settings) => settings.HasFlag(WindowSettings.HideMainUI);
    public static bool IsSecondary(this WindowSettings settings) => settings.HasFlag(WindowSettings.Secondary);
    public static bool IsCloseByAnyOpen(this WindowSettings settings) => settings.HasFlag(WindowSettings.CloseByAnyOpen);
    public static bool IsStripesShadow(this WindowSettings settings) => settings.HasFlag(WindowSettings.StripesShadow);
}
