namespace Tervik.SDK.Requests;

/// <summary>Asks for visual effects in the world by their name. Whoever shows them listens here.</summary>
public static class Effects
{
    static Effects() => Statics.OnReset(() => OnEffectRequested = null);

    public static event Action<Vector3, string>? OnEffectRequested;

    public static void Play(Vector3 position, string name) => OnEffectRequested?.Invoke(position, name);
}
