/*
 * Ties the animator's settings and data classes to one controller; with Noone, Subscribe puts its
 * data in neither update list.
 */
namespace Tervik.SDK.Entities;

/// <summary>Animates the views of entities.</summary>
[ComponentUpdate(UpdateEvent.Noone)]
public sealed class ComponentAnimator : ComponentController<ComponentAnimatorSettings, ComponentAnimatorData>
{
    public override string NameShort => "ANIM";
    public override string NameFull => "Animator";
}

public sealed class ComponentAnimatorSettings : ComponentSettings<ComponentAnimator>;
