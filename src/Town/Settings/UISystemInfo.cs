namespace Tervik.Town.Settings;

/// <summary>Tells which build this is and where it runs.</summary>
public sealed class UISystemInfo : WindowBase
{
    [Designer] Text infoText = null!;

    public static void Show(string info)
    {
        if (GUIManager.OpenWindow<UISystemInfo>() is { } window)
            window.infoText.Value = info;
    }
}
