namespace Tervik.SDK.GUI;

/// <summary>Something of the interface that opens and closes.</summary>
public abstract class GUIElementBase : Component
{
    public event Action? OnThisOpened;
    public event Action? OnThisClosed;

    protected void CallThisOpened() => OnThisOpened?.Invoke();

    protected void CallThisClosed() => OnThisClosed?.Invoke();
}
