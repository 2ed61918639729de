namespace Tervik.Town.Lessons;

/// <summary>Keeps the game from being saved by itself until the script ends, or lets it be saved again.</summary>
[StageName("Misc/SaveAllow")]
public sealed class TutorialActionSaveAllow : TutorialActionAtOnce
{
    static readonly RootScope<ITutorialStageController> users = new();

    [Designer] bool IsAllowed { get; set; }

    protected override void Act()
    {
        if (IsAllowed)
            users.Close(Root);
        else
            users.Set(Root, Root);
        Player.CanSave -= BlockSave;
        Player.CanSave += BlockSave;
    }

    static string? BlockSave(ref bool canSave)
    {
        if (users.All.Count == 0)
            return null;
        canSave = false;
        return $"SaveAllowBlockers: {string.Join(", ", users.All)}";
    }
}
