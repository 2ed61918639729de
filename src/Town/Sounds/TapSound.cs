namespace Tervik.Town.Sounds;

/// <summary>Lets something be heard when it is pressed.</summary>
public sealed class TapSound : Component, IPressHandler
{
    [Designer] string sound = AudioController.SoundUITap;

    public void OnPointerDown(PointerEvent pointer) => AudioController.Play(sound, 1);
    public void OnPointerUp(PointerEvent pointer) { }
}
