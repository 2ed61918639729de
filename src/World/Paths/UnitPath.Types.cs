namespace Tervik.World.Paths;

public sealed partial class UnitPath
{
    public enum TransitionType
    {
        /// <summary>To be walked both ways.</summary>
        Normal,

        /// <summary>The same, but nobody turns straight back on it.</summary>
        MoveAlong,

        /// <summary>From start to end only.</summary>
        OneWay,
    }

    /// <summary>Which way a character faces while it plays something.</summary>
    public enum FlipState : byte { Unchanged, Right, Left }

    /// <summary>A way between two waypoints.</summary>
    public sealed class Transition
    {
        public Transition() { }

        public Transition(TransitionType type, UnitPathPosition start, UnitPathPosition end) => (Type, Start, End) = (type, start, end);

        [Designer] public TransitionType Type { get; private set; }
        [Designer] public UnitPathPosition Start { get; private set; } = null!;
        [Designer] public UnitPathPosition End { get; private set; } = null!;

        internal bool Leads(UnitPathPosition from) => from == Start || from == End && Type != TransitionType.OneWay;

        internal UnitPathPosition Across(UnitPathPosition from) => from == Start ? End : Start;
    }

    /// <summary>The ways that lead on from a waypoint.</summary>
    public sealed class NodeInfo(UnitPathPosition owner)
    {
        public UnitPathPosition Owner => owner;

        /// <summary>Where they lead. A neighbour to whom two ways lead is there twice, and so more likely to be chosen.</summary>
        public List<UnitPathPosition> Connections { get; } = [];

        public List<Transition> Transitions { get; } = [];

        /// <summary>Whether the choice depends on where one came from.</summary>
        public bool IsDynamic { get; private set; }

        internal void Add(Transition way)
        {
            Transitions.AddOnce(way);
            IsDynamic |= way.Type == TransitionType.MoveAlong;
            Connections.Add(way.Across(owner));
        }

        internal List<UnitPathPosition> GetWaysFrom(UnitPathPosition? previous)
        {
            var ways = new List<UnitPathPosition>();
            foreach (var way in Transitions)
                if (way.Leads(owner) && (way.Type != TransitionType.MoveAlong || way.Across(owner) != previous))
                    ways.AddOnce(way.Across(owner));
            return ways;
        }
    }

    /// <summary>Something that a character plays while it stands. Its name alone is enough in most cases.</summary>
    public sealed class AnimationState
    {
        public AnimationState() { }

        public AnimationState(string? name) => AnimationName = name;

        public AnimationState(StringHashed animationName, FlipState flipState, float durationOffset) =>
            (AnimationName, FlipState, DurationOffset) = (animationName, flipState, durationOffset);

        [Designer] public StringHashed AnimationName { get; set; } = "Idle";
        [Designer] public FlipState FlipState { get; set; }

        /// <summary>Seconds that pass on top of the animation before anything else happens.</summary>
        [Designer] public float DurationOffset { get; set; }

        public string? Value => AnimationName;
        public int Hash => AnimationName;

        public override string ToString() => AnimationName.ToString();

        public static implicit operator string?(AnimationState? state) => state?.Value;

        public static implicit operator int(AnimationState? state) => state?.Hash ?? -1;

        public static implicit operator AnimationState(string? name) => new(name);
    }
}
