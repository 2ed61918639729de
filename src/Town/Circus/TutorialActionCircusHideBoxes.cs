namespace Tervik.Town.Circus;

/// <summary>Lets the boxes before the circus disappear, or come back.</summary>
[StageName("Behaviour/EntityCircus/HideBoxes")]
public sealed class TutorialActionCircusHideBoxes : TutorialAction
{
    [Designer] bool IsVisible;

    protected override void Begin()
    {
        if (GetTarget<EntityCircus>() is { } circus)
            circus.GetViewComponent<EntityCircusView>()?.SetBoxVisible(IsVisible);
        else
            Log.Error("Circus not found");
        Complete();
    }
}
