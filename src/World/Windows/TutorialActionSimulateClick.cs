namespace Tervik.World.Windows;

/// <summary>Taps the targets in the player's place.</summary>
[StageName("Entities/SimulateClick")]
public sealed class TutorialActionSimulateClick : TutorialActionAtOnce
{
    protected override void Act()
    {
        foreach (var target in Targets.ToList())
            target.GetData<ComponentMapObjectData>()?.OnObjectSelect();
    }
}
