namespace Tervik.Town.Scenery;

/// <summary>Turns, sizes and tints its object a little, and moves it off the middle of its cell, so that no tree looks like the next.</summary>
public sealed class Variety : Component, IEntityView
{
    /// <summary>The smallest and the largest size.</summary>
    [Designer] Vector2 size = Vector2.One;

    /// <summary>How far it may stand from the middle.</summary>
    [Designer] float shift = 0.2f;

    /// <summary>What it may look like instead.</summary>
    [Designer] Model[] looks = [];

    /// <summary>Its colours are multiplied with something between these.</summary>
    [Designer] Color dark = Color.Parse("#D8E8E0");
    [Designer] Color light = Color.White;

    /// <summary>Each entity always looks the same.</summary>
    public void Init(EntityBase? entity, EntityData data)
    {
        var dice = new Random(entity?.ID ?? 0);
        Transform.LocalAngles = new(0, 360 * dice.NextSingle(), 0);
        Transform.LocalScale = new(float.Lerp(size.X, size.Y, dice.NextSingle()));
        Transform.LocalPosition = shift * new Vector3(2 * dice.NextSingle() - 1, 0, 2 * dice.NextSingle() - 1);
        if (entity == null || Get<ModelRenderer>() is not { } renderer)
            return;
        renderer.Color = Color.Lerp(dark, light, dice.NextSingle());
        if (dice.Next(looks.Length + 1) is var look && look < looks.Length)
            renderer.Model = looks[look];
    }
}
