/*
 * Leads the player through clearing a target by queueing stages in order: an arrow and a text for
 * the tap, then a text, the tool and an arrow for the drag. The last stage jumps back to the
 * first, so the lesson repeats until OnCollected sees one of the targets cleared and completes it.
 */
namespace Tervik.Town.Debris;

/// <summary>Teaches to clear something away with a tool.</summary>
[StageName("Entities/EntityCollectable_Collect")]
public sealed class TutorialPrefabCollectEntity : TutorialPrefabLesson
{
    /// <summary>The tool.</summary>
    [Designer] ItemData? DragItem { get; set; }
    [Designer] StringLocale TextTap { get; set; } = new("");
    [Designer] StringLocale TextSwap { get; set; } = new("");

    protected override void OnBegin()
    {
        EntityCollectable.OnCollected += OnCollected;
        // Kept because the closing GoTo stage needs it as the place to return to.
        var first = AddStage<TutorialActionArrow>(-1).Set(TutorialActionArrow.Mode.FirstEntity, Vector3.UnitY, 0);
        this.AddDialog(TextTap, true, TutorialPosition.OverHead, true, SpeakerObject);
        AddStage<TutorialStageClickEntity>(-1);
        this.AddDialog(TextSwap, true, TutorialPosition.TopRight, true, SpeakerObject);
        AddStage<TutorialActionSelectReceipe>(-1).Data = DragItem;
        AddStage<TutorialActionArrow>(-1).ArrowMode = TutorialActionArrow.Mode.UI2Entity;
        AddStage<TutorialConditionNoWindows>(-1);
        // Until one of the targets is cleared away.
        AddStage<TutorialActionGoTo>(-1).Target = first;
    }

    protected override void OnEnd()
    {
        // The event is static and would otherwise go on holding and calling this lesson after its
        // end.
        EntityCollectable.OnCollected -= OnCollected;
        base.OnEnd();
    }

    void OnCollected(EntityCollectable entity)
    {
        if (Targets.Contains(entity))
            Complete();
    }
}
