namespace Tervik.SDK.Tutorial;

/// <summary>What sequences and branches have in common in handling their stages.</summary>
static class StageList
{
    /// <param name="onMissing">Told the place of each stage that is gone.</param>
    public static void Link<T>(this List<T> stages, ITutorialStageController owner, Action<int>? onMissing = null) where T : TutorialStage
    {
        for (var i = stages.Count - 1; i >= 0; i--)
            if (!stages[i].IsAlive())
            {
                stages.RemoveAt(i);
                onMissing?.Invoke(i);
            }
            else
            {
                stages[i].Owner = owner;
                (stages[i] as ITutorialStageController)?.RefreshLinks();
            }
    }

    public static void ResetAfter<T>(this List<T> stages, int index) where T : TutorialStage
    {
        for (var i = index + 1; i < stages.Count; i++)
            stages[i]?.ResetComplete();
    }

    public static int Cost<T>(this List<T> stages) where T : TutorialStage => stages.Sum(stage => stage?.GetCost() ?? 0);
}
