namespace Tervik.Engine.Content;

/// <summary>
/// What a designer wants to be different on one thing that is made later, such as a placed building. Only what is written changes.
/// Whoever knows the thing can try them on a copy in <see cref="IChecked.FindMistakes"/>; mistakes are then told with the rest.
/// </summary>
public sealed class Overrides
{
    readonly Action<object> apply;

    internal Overrides(Action<object> apply) => this.apply = apply;

    /// <param name="target">An object of the scene, written like a template, or anything else with members for designers.</param>
    public void ApplyTo(object target) => apply(target);
}
