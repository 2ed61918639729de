namespace Tervik.Town.Nature;

/// <summary>Turns and sizes its object a little, and moves it off the middle of its cell, so that no tree looks like the next.</summary>
public sealed class Variety : Component, IEntityView
{
    /// <summary>The smallest and the largest size.</summary>
    [Designer] Vector2 size = Vector2.One;

    /// <summary>How far it may stand from the middle.</summary>
    [Designer] float shift = 0.2f;

    /// <summary>Each entity always looks the same.</summary>
    public void Init(EntityBase? entity, EntityData data)
    {
        var dice = new Random(entity?.ID ?? 0);
        Transform.LocalAngles = new(0, 360 * dice.NextSingle(), 0);
        Transform.LocalScale = new(float.Lerp(size.X, size.Y, dice.NextSingle()));
        Transform.LocalPosition = shift * new Vector3(2 * dice.NextSingle() - 1, 0, 2 * dice.NextSingle() - 1);
    }
}
