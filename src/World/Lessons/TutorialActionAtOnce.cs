namespace Tervik.SDK.Tutorial;

/// <summary>An action that is over as soon as it is done.</summary>
public abstract class TutorialActionAtOnce : TutorialAction
{
    protected abstract void Act();

    protected sealed override void Begin()
    {
        Act();
        Complete();
    }
}
