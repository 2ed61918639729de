namespace Tervik.World.Sounds;

/// <summary>
/// Every sound by name. A clip that has no definition of its name is a sound by itself, in the first folder,
/// so that writing it is enough to have it played.
/// </summary>
public sealed class SoundDatabase : Database<SoundDatabase, Sound, SoundDatabase.CategorySettings>
{
    public override void OnLoad()
    {
        if (folders.Count > 0)
        {
            var known = folders.SelectMany(folder => folder.AllEntries).Select(sound => sound.Name).ToHashSet();
            folders[0].Entries.AddRange(Assets.All<AudioClip>().Where(clip => !known.Contains(clip.Name)).Select(ToSound));
        }
        // No saved game refers to sounds, so they are numbered as they come.
        var id = 0;
        foreach (var sound in folders.SelectMany(folder => folder.AllEntries))
            sound.ID = id++;
        base.OnLoad();
    }

    static Sound ToSound(AudioClip clip) => new() { Id = clip.Name, SubItems = [new() { Clip = clip }] };

    /// <summary>What the sounds of a category have in common.</summary>
    public sealed class CategorySettings : Settings
    {
        /// <summary>0 for no attenuation, 1 for silence.</summary>
        float globalVolume;

        [Designer] float volume = 1;

        /// <summary>Whether its sounds run while nobody can hear them.</summary>
        [Designer] public bool PlayWithZeroVolume { get; set; }

        /// <summary>What carries a sound in the scene: an object with an <see cref="AudioSource"/>.</summary>
        [Designer] public SceneObject? AudioObjectPrefab { get; set; }
        [Designer] public bool UsePooledSoundObjects { get; set; } = true;

        /// <summary>The player's part of the volume, from 0 to 1.</summary>
        public float Volume { get => 1 - globalVolume; set => globalVolume = Math.Clamp(1 - value, 0, 1); }

        /// <summary>The player's part times that of the designers.</summary>
        public float VolumeTotal
        {
            get => volume * Volume;
            set => Volume = volume > 0 ? value / volume : value;
        }
    }
}
