/*
 * Hands each blended colour, alpha included, to an ITinted that is looked up once and kept.
 */
namespace Tervik.Engine.Tweens;

/// <summary>Changes the colour of what its object shows.</summary>
public sealed class TweenColor : TweenBetween<Color>
{
    ITinted? target;

    public TweenColor() : base(Color.Lerp) => (From, To) = (Color.White, Color.White);

    public override Color Value
    {
        // With no target this reads white, so SetStartToCurrentValue then stores white in From.
        get => Target?.Color ?? Color.White;
        set
        {
            if (Target is { } tinted)
                tinted.Color = value;
        }
    }

    ITinted? Target => target = target.OrNull() ?? Get<ITinted>();
}
