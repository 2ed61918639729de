namespace Tervik.Engine.Objects;

/// <summary>Marks a component that only works beside another on the same object. The check of all content finds those that stand alone.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class NeedsAttribute<T> : Attribute, INeed where T : Component
{
    Type INeed.Partner => typeof(T);
}

/// <summary>What all these marks have in common.</summary>
interface INeed
{
    Type Partner { get; }
}
