namespace Tervik.Engine.UI;

/// <summary>
/// Stands on what covers the whole window, such as a loading screen. Until that fades nothing behind it is drawn, and frames follow each other at once,
/// so that whatever is prepared over many frames is soon ready.
/// </summary>
public sealed class Curtain : Component
{
    static readonly List<Curtain> hung = [];

    static Curtain() => Statics.OnReset(hung.Clear);

    /// <summary>Whether nothing but a curtain can be seen.</summary>
    public static bool IsClosed => hung.Exists(static curtain => curtain.Get<CanvasGroup>() is not { Alpha: < 1 });

    protected internal override void OnEnable() => hung.Add(this);
    protected internal override void OnDisable() => hung.Remove(this);
}
