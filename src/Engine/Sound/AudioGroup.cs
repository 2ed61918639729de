namespace Tervik.Engine.Sound;

/// <summary>Sounds that share a volume, such as all music. A change is heard at once, also in what plays already.</summary>
public sealed class AudioGroup
{
    public float Volume { get; set; } = 1;
}
