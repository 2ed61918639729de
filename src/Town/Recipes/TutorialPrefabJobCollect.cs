/*
 * Counts a target as done once its queue holds no drop. The base filters its targets by that, and
 * a claim on any queue has it check them again through OnJobEvent.
 */
namespace Tervik.Town.Recipes;

/// <summary>Teaches to collect what was made.</summary>
[StageName("Entities/JobCollectDrop")]
public sealed class TutorialPrefabJobCollect : TutorialPrefabJobAction
{
    /// <summary>From the product, or what made it, to the arrow.</summary>
    [Designer] Vector3 arrowDirection { get; set; } = Vector3.UnitY;
    [Designer] float arrowRotation { get; set; }

    protected override bool CheckComplete(ComponentJobQueueData _job) => !_job.GotDrop();

    /// <summary>
    /// The base calls this before it builds its stages, so the recipe stage gets the null and looks
    /// for entry -1.
    /// </summary>
    protected override void Subscribe()
    {
        // The basket has no product.
        Item = null;
        ComponentJobQueueData.OnGlobalDropsClaimed += OnClaimed;
    }

    protected override void Unsubscribe() => ComponentJobQueueData.OnGlobalDropsClaimed -= OnClaimed;

    /// <summary>
    /// Targets are read when the stage runs, so a repeat points at the first one still left.
    /// </summary>
    protected override void ShowTapArrow() => AddExecute(() =>
    {
        FloatingGUI.Hide(Root);
        if (Targets is not [var first, ..])
            return;
        if (first.BubbleNode is { Count: > 0 } bubbles)
            FloatingGUI.ArrowShow(Root, bubbles.Transform, arrowDirection, arrowRotation);
        else
            FloatingGUI.ArrowShow(Root, first, arrowDirection, arrowRotation);
    });

    void OnClaimed(ComponentJobQueueData queue) => OnJobEvent();
}
