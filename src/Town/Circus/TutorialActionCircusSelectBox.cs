namespace Tervik.Town.Circus;

/// <summary>Points the following stages at a box that the player can fill, or else at an open one.</summary>
[StageName("Behaviour/EntityCircus/SelectBox")]
public sealed class TutorialActionCircusSelectBox : TutorialAction
{
    protected override void Begin()
    {
        if (GetTarget<EntityCircus>() is { } circus)
            Select(circus);
        else
            Log.Error("No circus selected");
        Complete();
    }

    void Select(EntityCircus circus)
    {
        UITargets.Clear();
        var open = Array.FindAll(circus.Tasks, task => !task.IsComplete);
        var chosen = Array.Find(open, task => task.Ready) ?? open.FirstOrDefault();
        if (circus.GetViewComponent<EntityCircusView>()?.GetBox(Array.IndexOf(circus.Tasks, chosen)) is { } box)
            UITargets.Add(box.SceneObject);
        GameCamera.UpdateRestrictions(TargetsKey);
    }
}
