/*
 * Listens to the circus from OnStart to OnEnd and completes once IsAllComplete holds. The check
 * also runs right at the start, since a circus that is already full may raise no further event.
 * NumberComplete shapes only the progress shown, not the completion.
 */
namespace Tervik.Town.Circus;

/// <summary>Asks the player to fill all boxes of the circus.</summary>
[StageName("Quests/EntityCircus/CompleteTasks")]
public sealed class QuestLogicCircusComplete : QuestLogic
{
    /// <summary>How many boxes the player is told of.</summary>
    [Designer] int NumberComplete = 5;

    static EntityCircus? Circus => PlayerEntities.Current.GetEntity<EntityCircus>();

    /// <summary>
    /// With NumberComplete at 5, seven finished tasks show as 5 of 5, and a missing circus as 0 of
    /// 5.
    /// </summary>
    public override QuestActions.Objective GetObjectivesInfo() =>
        new(this, Language.Get("QuestCircusComplete"), null, Circus?.EntityData.Icon, Math.Min(Circus?.TasksComplete ?? 0, NumberComplete), NumberComplete);

    public override void Show() => GameCamera.Instance.ShowObject(Root, Circus, false);

    protected override void OnStart()
    {
        if (Circus is { } circus)
            circus.OnTaskComplete += Check;
        Check();
    }

    protected override void OnEnd()
    {
        base.OnEnd();
        Circus?.OnTaskComplete -= Check;
    }

    void Check(EntityCircus circus, QuestInfo task)
    {
        onProgressUpdate.Execute();
        Check();
    }

    void Check()
    {
        if (Circus is { IsAllComplete: true })
            Complete();
    }
}
