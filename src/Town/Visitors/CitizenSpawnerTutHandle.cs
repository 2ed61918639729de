namespace Tervik.Town.Visitors;

/// <summary>Lets people move into the town, or no more of them for now.</summary>
[StageName("CB/CitizenSpawnerStatus")]
public sealed class CitizenSpawnerTutHandle : TutorialAction
{
    [Designer] bool isWelcoming = true;

    protected override void Begin()
    {
        CitizenSpawner.Instance?.IsEnabled = isWelcoming;
        Complete();
    }
}
