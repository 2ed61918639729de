using System.Reflection;

namespace Tervik.Engine.Content;

/// <summary>A method on some object that a designer bound to a signal.</summary>
public sealed class SignalListener
{
    /// <summary>The object that has the method, itself or on one of its components.</summary>
    [Designer] public SceneObject? On { get; set; }

    /// <summary>The name of a public method; "UIShop.Close" when several components have one.</summary>
    [Designer] public string Call { get; set; } = "";

    /// <summary>What a method with a parameter gets.</summary>
    [Designer] public object? With { get; set; }

    internal MethodInfo? FindMethod(bool takesValue) => Find(takesValue).Method;

    internal void Tell()
    {
        if (!On.IsAlive())
            return;
        var (target, method) = Find(With != null);
        Guard.Call(target, target => method?.Invoke(target, BindingFlags.DoNotWrapExceptions, null, With == null ? [] : [With], null));
    }

    (object? Target, MethodInfo? Method) Find(bool takesValue)
    {
        var (owner, name) = Call.Split('.') is [var before, var after] ? (before, after) : ("", Call);
        var found =
            from target in On == null ? [] : On.Components.Prepend<object>(On)
            where owner == "" || target.GetType().Name == owner
            from method in target.GetType().GetMethods(BindingFlags.Instance | BindingFlags.Public)
            where method.Name == name && !method.IsGenericMethod && method.GetParameters().Length == (takesValue ? 1 : 0)
            select (target, method);
        return found.FirstOrDefault();
    }
}
