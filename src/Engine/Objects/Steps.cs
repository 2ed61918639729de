/*
 * Works out by reflection which per-frame steps a component class overrides, and caches the answer
 * as flags for each type.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Tervik.Engine.Objects;

[Flags]
enum Steps { None = 0, Frame = 1, Animate = 2, LateFrame = 4 }

/// <summary>Which repeating steps a class of component takes part in: those it overrides.</summary>
static class StepsOf
{
    static readonly ConcurrentDictionary<Type, Steps> known = [];

    public static Steps Type(Type type) => known.GetOrAdd(type, static type =>
        Overrides(type, nameof(Component.OnFrame), Steps.Frame)
        | Overrides(type, nameof(Component.OnAnimate), Steps.Animate)
        | Overrides(type, nameof(Component.OnLateFrame), Steps.LateFrame));

    /// <summary>
    /// An inherited method keeps Component as its declaring type and gives None; an override in the
    /// class or any base below Component counts, even an empty one.
    /// </summary>
    static Steps Overrides(Type type, string method, Steps step) =>
        type.GetMethod(method, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public, [])!.DeclaringType == typeof(Component)
            ? Steps.None
            : step;
}
