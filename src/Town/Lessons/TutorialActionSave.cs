namespace Tervik.Town.Lessons;

/// <summary>Saves the game, whoever is against it.</summary>
[StageName("Misc/SaveGame")]
public sealed class TutorialActionSave : TutorialActionAtOnce
{
    protected override void Act() => Player.Current.Save(forced: true);
}
