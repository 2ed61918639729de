namespace Tervik.World.Sounds;

/// <summary>
/// A sound of the game, known by its name: its variants, how one of them is picked, and how often it may be heard.
/// The static part is how everybody plays sounds.
/// </summary>
public sealed partial class Sound : DatabaseEntry<SoundDatabase, Sound, SoundDatabase.CategorySettings>
{
    public enum LoopMode
    {
        DoNotLoop = 0,
        LoopSubitem = 1,

        /// <summary>One variant after the other, as they are picked.</summary>
        LoopSequence = 2,

        /// <summary>The same up to the last variant, which goes on by itself.</summary>
        PlaySequenceAndLoopLast = 4,

        /// <summary>The same up to the last but one. The last is heard once it is stopped.</summary>
        IntroLoopOutroSequence = 5,
    }

    /// <summary>Index of the variant that was picked last, or -1.</summary>
    internal int LastChosen { get; private set; } = -1;

    /// <summary>The time of the audio clock at which it was last played.</summary>
    double lastPlayedTime = -1;

    [Designer] public float Volume { get; set; } = 1;

    /// <summary>False for a sound that goes on when the scene is exchanged.</summary>
    [Designer] public bool DestroyOnLoad { get; set; } = true;

    /// <summary>Seconds in which it isn't heard a second time.</summary>
    [Designer] public float MinTimeBetweenPlayCalls { get; set; } = 0.1f;

    /// <summary>How many may be heard at once; any number for 0.</summary>
    [Designer] public int MaxInstanceCount { get; set; }
    [Designer] public float Delay { get; set; }

    /// <summary>How much its place matters: 0 not at all, 1 fully.</summary>
    [Designer] public float SpatialBlend { get; set; }
    [Designer] public LoopMode Loop { get; set; }

    /// <summary>How many variants a sequence has; it never ends for 0.</summary>
    [Designer] public int LoopSequenceCount { get; set; }

    /// <summary>Seconds by which the next variant begins before the last one has ended.</summary>
    [Designer] public float LoopSequenceOverlap { get; set; }
    [Designer] public float LoopSequenceRandomDelay { get; set; }
    [Designer] public float LoopSequenceRandomVolume { get; set; }
    [Designer] public float LoopSequenceRandomPitch { get; set; }

    /// <summary>Whether the distances below hold in place of the category's.</summary>
    [Designer] public bool OverrideAudioSourceSettings { get; set; }
    [Designer] public float AudioSourceMinDistance { get; set; } = 1;
    [Designer] public float AudioSourceMaxDistance { get; set; } = 500;

    [Designer] public AudioPickSubItemMode SubItemPickMode { get; set; } = AudioPickSubItemMode.RandomNotSameTwice;
    [Designer] public AudioSubItem[] SubItems { get; set; } = [];

    public override void Init()
    {
        for (var i = 0; i < SubItems.Length; i++)
            (SubItems[i].Item, SubItems[i].SubItemId) = (this, i);
    }

    /// <summary>Gives the memory of its clips back.</summary>
    public void UnloadAudioClip()
    {
        foreach (var variant in SubItems)
            variant.Clip?.Release();
    }

    /// <summary>Whether a variant goes on by itself.</summary>
    internal bool IsLooping(int index) => Loop switch
    {
        LoopMode.LoopSubitem => true,
        LoopMode.PlaySequenceAndLoopLast => index == SubItems.Length - 1,
        LoopMode.IntroLoopOutroSequence => index == SubItems.Length - 2,
        _ => false,
    };

    internal bool HasOutro(int index) => Loop == LoopMode.IntroLoopOutroSequence && index < SubItems.Length - 1;

    /// <summary>Whether another variant follows the given one, the latest of so many.</summary>
    internal bool GoesOn(int index, int played) => Loop switch
    {
        LoopMode.LoopSequence => LoopSequenceCount <= 0 || played < LoopSequenceCount,
        LoopMode.PlaySequenceAndLoopLast or LoopMode.IntroLoopOutroSequence => !IsLooping(index) && index < SubItems.Length - 1,
        _ => false,
    };
}
