namespace Tervik.World.Sounds;

partial class Sound
{
    /// <summary>One of the forms in which a sound is heard: a clip, or another sound.</summary>
    public sealed class AudioSubItem
    {
        public enum Type { Clip, Item }

        [Designer] public Type SubItemType { get; set; }

        /// <summary>How often it is picked beside the others.</summary>
        [Designer] public float Probability { get; set; } = 1;

        /// <summary>The sound that an item stands for.</summary>
        [Designer] public string ItemModeAudioID { get; set; } = "";
        [Designer] public AudioClip? Clip { get; set; }

        /// <summary>Whether only variants with this mark are picked at random.</summary>
        [Designer] public bool DisableOtherSubitems { get; set; }
        [Designer] public float Volume { get; set; } = 1;

        /// <summary>By how much the volume differs from time to time, up or down.</summary>
        [Designer] public float RandomVolume { get; set; }

        /// <summary>Semitones.</summary>
        [Designer] public float PitchShift { get; set; }
        [Designer] public float RandomPitch { get; set; }
        [Designer] public float Delay { get; set; }
        [Designer] public float RandomDelay { get; set; }

        /// <summary>From -1, left, to 1, right.</summary>
        [Designer] public float Pan2D { get; set; }

        /// <summary>The second of the clip with which it begins.</summary>
        [Designer] public float ClipStartTime { get; set; }

        /// <summary>The second of the clip at which it ends; 0 for all of it.</summary>
        [Designer] public float ClipStopTime { get; set; }
        [Designer] public float FadeIn { get; set; }

        /// <summary>How long it fades when it is stopped.</summary>
        [Designer] public float FadeOut { get; set; }
        [Designer] public bool RandomStartPosition { get; set; }

        public Sound Item { get; internal set; } = null!;
        public int SubItemId { get; internal set; }

        internal bool IsValid => SubItemType == Type.Clip ? Clip != null : ItemModeAudioID != "" && ItemModeAudioID != Item.Name;

        public override string ToString() => SubItemType == Type.Clip ? $"CLIP: {Clip?.Name ?? "None"}" : $"ITEM: {ItemModeAudioID}";

        /// <summary>Its volume in a play of this volume.</summary>
        internal float PickVolume(float volume)
        {
            var loudness = Volume * Item.Volume * volume;
            var spread = RandomVolume + Item.LoopSequenceRandomVolume;
            return spread == 0 ? loudness : Math.Clamp(loudness + Chance.Range(-spread, spread), 0, 1);
        }

        internal float PickPitch()
        {
            var spread = RandomPitch + Item.LoopSequenceRandomPitch;
            return MathF.Pow(2, (PitchShift + Chance.Range(-spread, spread)) / 12);
        }
    }
}
