namespace Tervik.Engine.Sound;

/// <summary>The ears in the scene. Sources with a place are heard from here.</summary>
public sealed class AudioListener : Component
{
    static readonly List<AudioListener> active = [];

    static AudioListener() => Statics.OnReset(active.Clear);

    public static AudioListener? Current => active.Count > 0 ? active[0] : null;

    protected internal override void OnEnable() => active.Add(this);
    protected internal override void OnDisable() => active.Remove(this);
}
