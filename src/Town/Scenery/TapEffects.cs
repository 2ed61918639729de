/*
 * From OnStart to OnDestroy, answers each allowed click of GameCamera by moving its own object to
 * the mouse point, then playing the effect, if there is one, and the sound.
 */
namespace Tervik.Town.Scenery;

/// <summary>Shows and sounds where the player taps the land.</summary>
public sealed class TapEffects : Component
{
    const float Volume = 0.5f;

    [Designer] ParticleSystem? effect;
    [Designer(Names = typeof(AudioClip))] string sound = "";

    protected override void OnStart() => GameCamera.OnClick += Show;
    protected override void OnDestroy() => GameCamera.OnClick -= Show;

    void Show(bool isAllowed)
    {
        if (!isAllowed)
            return;
        Transform.Position = GameCamera.PointMouse();
        effect?.Play();
        Sound.Play(sound, Volume);
    }
}
