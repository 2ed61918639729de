namespace Tervik.Town.Animals;

/// <summary>Hops and says something when it is tapped.</summary>
[Needs<Animator>]
public sealed class Animal : Component, IClickable
{
    [Designer(Names = typeof(AudioClip))] string voice = "";

    public void OnTap()
    {
        Get<Animator>()!.SetTrigger("Click");
        AudioController.Play(voice, 0.8f);
    }
}
