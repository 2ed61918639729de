namespace Tervik.World.Windows;

/// <summary>What queued calls can wait for.</summary>
[Flags]
public enum QueueConditions
{
    /// <summary>Nothing is dragged over the map.</summary>
    NoDragging = 1,

    /// <summary>A time has come.</summary>
    DelayCondition = 2,

    /// <summary>The interface can be clicked.</summary>
    UIClickable = 4,

    /// <summary>No window is open.</summary>
    Windows = 8,
    Default = NoDragging | UIClickable | Windows,
    All = Default | DelayCondition,
}
