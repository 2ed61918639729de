namespace Tervik.SDK;

partial class VIP
{
    /// <summary>A booster: what grants it and what it brings.</summary>
    public sealed class BoosterSettings
    {
        HashSet<string>? bundles;

        [Designer] public BoosterType BoosterType { get; private set; }
        [Designer] public Sprite? Icon { get; private set; }

        /// <summary>Whether its level is the number of its subscriptions, however often each was taken.</summary>
        [Designer] public bool cappedLevel { get; private set; }

        /// <summary>The tags of the bundles that grant it.</summary>
        [Designer] List<string> containedInBundles = [];
        [Designer] public List<Bonus> Bonuses { get; private set; } = [];

        public VIP Owner { get; internal set; } = null!;

        /// <summary>The level that counts for the bonuses.</summary>
        public int Level { get; private set; }
        public string Description => Language.Get(DescriptionTag);

        internal string DescriptionTag => string.Format(Owner.TagFormat, BoosterType);

        public bool IsContainedInBundle(string tag) => (bundles ??= [.. containedInBundles]).Contains(tag);

        public bool IsContainedInBundle(VirtualGood bundle) => IsContainedInBundle(bundle.Tag);

        /// <param name="silent">Whether the bonuses wait until they are told.</param>
        internal void SetLevel(int level, bool silent)
        {
            Level = level;
            if (silent)
                return;
            foreach (var bonus in Bonuses)
                bonus.Activate();
        }

        internal void Deactivate()
        {
            Level = 0;
            foreach (var bonus in Bonuses)
                bonus.Deactivate();
        }
    }
}
