namespace Tervik.SDK.GUI;

partial class WindowBase
{
    [Flags]
    public enum WindowSettings
    {
        Normal = 0,

        /// <summary>Stays open when the back key is pressed or another window opens.</summary>
        ManualCloseOnly = 1,

        /// <summary>Leaves the other windows open when it opens.</summary>
        NoCloseallOnOpen = 2,

        /// <summary>Has no dark shade behind it, and a tap beside it doesn't close it.</summary>
        HideDarkBack = 4,
        Popup = ManualCloseOnly | NoCloseallOnOpen | HideDarkBack,

        /// <summary>Closes by a tap beside it without a visible shade.</summary>
        UseTransparentBack = 8,
        AllowZoom = 16,
        UseVignetteBack = 32,

        /// <summary>Hides all parts of the main interface but those that the window names.</summary>
        HideMainUI = 64,
        AllowDrag = 128,

        /// <summary>Doesn't count as an open window for the back key, the shade and whatever waits for a free screen.</summary>
        Secondary = 256,
        CloseByAnyOpen = 512,
        StripesShadow = 1024,
    }
}
