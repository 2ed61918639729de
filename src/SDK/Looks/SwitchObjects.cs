namespace Tervik.SDK;

/// <summary>Shows objects that the other looks hide.</summary>
public sealed class SwitchObjects : ModeSwitcher.SwitchData
{
    [Designer] public SceneObject?[] Objects { get; set; } = [];

    public override void Apply(bool isDefault)
    {
        for (var i = Objects.Length - 1; i >= 0; i--)
            Objects[i].OrNull()?.SetActive(!isDefault);
    }
}
