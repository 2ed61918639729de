namespace Tervik.SDK.Tools;

/// <summary>Arranges the interface for a wide or for a high window. Neither list undoes the other, so each names all it cares about.</summary>
public sealed class OrientationModifier : Component
{
    [Designer] public OrientationSettings[] landscapeSettings { get; set; } = [];
    [Designer] public OrientationSettings[] portraitSettings { get; set; } = [];

    public void SwitchOrientation(bool _isLandscape)
    {
        foreach (var settings in _isLandscape ? landscapeSettings : portraitSettings)
            settings.Apply();
    }

    protected override void OnEnable()
    {
        GUIManager.OnDimentionChangeGlobal += Refresh;
        Refresh();
    }

    protected override void OnDisable() => GUIManager.OnDimentionChangeGlobal -= Refresh;

    protected override void OnResized()
    {
        if (IsActive)
            Refresh();
    }

    void Refresh() => SwitchOrientation(GUIManager.IsLandscape);
}
