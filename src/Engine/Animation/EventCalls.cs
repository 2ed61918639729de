/*
 * For each component of the target it looks up a call by component type and event, and runs it
 * through the guard. The search by reflection and the reading of the texts happen once per pair; a
 * type without a fitting method is remembered as null.
 */
using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;

namespace Tervik.Engine.Animation;

/// <summary>Calls the public methods that a clip's events name.</summary>
static class EventCalls
{
    static readonly ConcurrentDictionary<(Type, ClipEvent), Action<Component>?> known = [];

    static EventCalls() => Statics.OnReset(known.Clear);

    public static void Raise(SceneObject target, ClipEvent happening)
    {
        // By index, because a called method may add or remove components.
        for (var i = 0; i < target.Components.Count; i++)
            if (known.GetOrAdd((target.Components[i].GetType(), happening), static key => Find(key.Item1, key.Item2)) is { } call)
                Guard.Call(target.Components[i], call);
    }

    static Action<Component>? Find(Type type, ClipEvent happening)
    {
        foreach (var method in type.GetMethods(BindingFlags.Instance | BindingFlags.Public).Where(method => method.Name == happening.Call))
        {
            var parameters = method.GetParameters();
            // Overloads are told apart by their number of parameters alone; the first that fits is
            // taken.
            if (parameters.Length != happening.With.Length)
                continue;
            var invoker = MethodInvoker.Create(method);
            // Read once and used again for later calls.
            var values = parameters.Zip(happening.With, (parameter, text) => (object?)Read(text, parameter.ParameterType)).ToArray();
            return component => invoker.Invoke(component, values.AsSpan());
        }
        return null;
    }

    static object Read(string text, Type type) =>
        type.IsEnum ? Enum.Parse(type, text, ignoreCase: true) : Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
}
