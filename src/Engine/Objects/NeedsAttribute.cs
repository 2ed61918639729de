namespace Tervik.Engine.Objects;

/// <summary>Marks a component that only works beside another on the same object. The check of all content finds those that stand alone.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class NeedsAttribute<T> : Attribute, INeed where T : Component
{
    /// <summary>The other may stand anywhere in the scene.</summary>
    public bool IsAnywhere { get; set; }

    string INeed.Missing => $"a {typeof(T).Name} {(IsAnywhere ? "in its scene" : "beside it")}";

    bool INeed.IsMet(Component component, SceneObject? scene)
    {
        if (IsAnywhere)
            return scene == null || scene.GetInChildren<T>(withInactive: true) != null;
        return component.SceneObject.Get<T>() != null;
    }
}

/// <summary>What all these marks have in common.</summary>
interface INeed
{
    string Missing { get; }

    /// <param name="scene">Everything in the component's scene; null for one that only stands in a template.</param>
    bool IsMet(Component component, SceneObject? scene);
}
