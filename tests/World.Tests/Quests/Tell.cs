/*
 * Appends its text to one shared list, which a reset of the statics empties, and completes at
 * once.
 */
namespace Tervik.World.Tests.Quests;

/// <summary>Writes something down and goes on.</summary>
[StageName("Tests/Tell")]
sealed class Tell : TutorialAction
{
    static Tell() => Statics.OnReset(Told.Clear);

    public static List<string> Told { get; } = [];

    [Designer] public string Text { get; set; } = "";

    protected override void Begin()
    {
        Told.Add(Text);
        Complete();
    }
}
