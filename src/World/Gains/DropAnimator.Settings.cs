/*
 * Describes one rule of DropAnimator: which changes it fits and how its animation is made. GetRule
 * takes a rule only if IsCountValid, IsTypeValid and IsItemValid all agree. GetTargets then turns
 * From and To into places, and Take makes the object as Pooling says.
 */
namespace Tervik.World.Gains;

partial class DropAnimator
{
    public enum PoolingMode
    {
        /// <summary>The template itself plays.</summary>
        DoNotInstantiate,
        Pooled,
        /// <summary>
        /// A new copy is made for each play.
        /// </summary>
        NotPooled,
    }

    public enum SpawnPosition { Cursor, Target, Indicator }

    [Flags]
    public enum ModifyMode { Add = 1, Remove = 2, Both = 3 }

    /// <summary>A rule that says which changes an animation shows.</summary>
    public sealed class Settings
    {
        [Designer] public string Name { get; private set; } = "Default";
        [Designer] public SceneObject AnimationTemplate { get; private set; } = null!;
        [Designer] public PoolingMode Pooling { get; private set; } = PoolingMode.Pooled;
        [Designer] public SpawnPosition From { get; private set; } = SpawnPosition.Target;
        [Designer] public SpawnPosition To { get; private set; } = SpawnPosition.Indicator;
        [Designer] public ModifyMode Mode { get; private set; } = ModifyMode.Both;

        /// <summary>Every kind of display when empty.</summary>
        [Designer] public DisplayType[] Types { get; private set; } = [];

        /// <summary>Every item when empty.</summary>
        [Designer] public ItemData[] Items { get; private set; } = [];

        /// <summary>The limits of the count, whether gained or lost; any number unless one is above 0.</summary>
        [Designer] public IntPair CountRange { get; private set; } = new(-1, -1);

        public bool GotItemCondition() => Items.Length > 0;

        /// <summary>
        /// The usual (-1, -1) and also (0, 0) set no limit.
        /// </summary>
        public bool GotCountCondition() => CountRange.Left > 0 || CountRange.Right > 0;

        public bool IsItemValid(int itemId) => !GotItemCondition() || Array.Exists(Items, item => item.ID == itemId);

        public bool IsTypeValid(DisplayType type) => Types.Length == 0 || Types.Contains(type);

        public bool IsCountValid(double count)
        {
            // A count of 0 passes as a gain.
            if (!Mode.HasFlag(count >= 0 ? ModifyMode.Add : ModifyMode.Remove))
                return false;
            // Both ends belong to the range and the sign is ignored: with (5, 20) a loss of 7
            // fits, and so does a gain of 20.
            return !GotCountCondition() || Math.Abs(count) >= CountRange.Left && Math.Abs(count) <= CountRange.Right;
        }

        /// <summary>
        /// Either place can be null: for Cursor, for Target without a source and for Indicator
        /// without an indicator.
        /// </summary>
        public void GetTargets(SceneObject? source, ResourceIndicator? indicator, out Transform? from, out Transform? to) =>
            (from, to) = (GetTarget(From, source, indicator), GetTarget(To, source, indicator));

        /// <summary>Null for the pointer.</summary>
        public static Transform? GetTarget(SpawnPosition position, SceneObject? source, ResourceIndicator? indicator) => position switch
        {
            SpawnPosition.Target => source.OrNull()?.Transform,
            SpawnPosition.Indicator => indicator?.target,
            _ => null,
        };
    }
}
