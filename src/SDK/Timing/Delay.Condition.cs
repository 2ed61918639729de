namespace Tervik.SDK.Timing;

partial class Delay
{
    /// <summary>Something queued calls wait for. Calls share one object, so it is watched once however many wait.</summary>
    public abstract class Condition
    {
        static Condition() => Statics.OnReset(Defaults.Clear);

        /// <summary>What a call waits for when it names nothing: a free screen.</summary>
        public static List<Condition> Defaults { get; } = [];

        /// <summary>Whether waiting calls may go.</summary>
        public abstract bool IsValid { get; }

        /// <summary>Starts to watch what can change the condition.</summary>
        public abstract void Subscribe();

        public abstract void Unsubscribe();

        /// <summary>To be called whenever the condition may have changed.</summary>
        protected void CallConditionModified() => Queue?.CheckQueue();
    }
}
