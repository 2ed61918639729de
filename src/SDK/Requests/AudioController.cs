namespace Tervik.SDK.Requests;

/// <summary>Asks for sounds by their id. Whoever plays them listens here.</summary>
public static class AudioController
{
    /// <summary>The sound of a tap on the interface.</summary>
    public const string SoundUITap = "tap";

    static AudioController() => Statics.OnReset(() => (OnAudioRequested2D, OnAudioRequested3D) = (null, null));

    public static event Action<string, float>? OnAudioRequested2D;
    public static event Action<string, Vector3, float>? OnAudioRequested3D;

    public static void Play(string id, float volume) => OnAudioRequested2D?.Invoke(id, volume);

    public static void Play(string id, Vector3 position, float volume) => OnAudioRequested3D?.Invoke(id, position, volume);
}
