namespace Tervik.Town.Lessons;

/// <summary>Up to here a tutorial only waits for its time: it doesn't count as played, and the game can be saved.</summary>
[StageName("Misc/ConditionsEnd")]
public sealed class TutorialActionConditionsEnd : TutorialActionAtOnce
{
    protected override void Act()
    {
        if (Owner is SDK.Tutorial.Tutorial)
            Owner.IsWeak = false;
    }

    protected override void OnEnable() => Tutorials.OnBegin += OnBegin;

    protected override void OnDisable() => Tutorials.OnBegin -= OnBegin;

    void OnBegin(SDK.Tutorial.Tutorial tutorial, int count)
    {
        if (tutorial == Owner)
            tutorial.IsWeak = true;
    }
}
