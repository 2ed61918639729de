namespace Tervik.Town.Railway;

static class Gains
{
    /// <summary>Lets what was gained fly out of something.</summary>
    public static void ComeFrom(this PlayerItems.EffectStack gains, SceneObject source)
    {
        foreach (var gain in gains)
            (gain.Object, gain.Type) = (source, gain.Data?.Settings.IsCurrency == true ? DisplayType.Normal : DisplayType.Drop);
    }
}
