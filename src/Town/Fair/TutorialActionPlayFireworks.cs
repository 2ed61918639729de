namespace Tervik.Town.Fair;

/// <summary>Lets off fireworks over the town.</summary>
[StageName("Visual/Fireworks")]
public sealed class TutorialActionPlayFireworks : TutorialActionAtOnce
{
    protected override void Act() => FestivalFireworks.Play();
}
