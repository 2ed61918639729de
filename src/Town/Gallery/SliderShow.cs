namespace Tervik.Town.Gallery;

/// <summary>Lets the bar beside it fill and empty.</summary>
[Needs<Slider>]
public sealed class SliderShow : Component
{
    protected override void OnFrame() => Get<Slider>()!.Value = 0.5f - 0.5f * MathF.Cos((float)Time.Now);
}
