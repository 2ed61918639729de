namespace Tervik.SDK.Tutorial;

/// <summary>
/// A stage that waits for something to happen in the game. It asks once whether that is so already, and else listens to what could change the answer.
/// </summary>
public abstract class TutorialCondition : TutorialStage
{
    public override int GetCost() => 1;

    /// <summary>Whether there is nothing to wait for.</summary>
    protected virtual bool Holds() => false;

    /// <summary>Begins to listen.</summary>
    protected virtual void Subscribe() { }

    /// <summary>Drops whatever <see cref="Subscribe"/> may have begun.</summary>
    protected virtual void Unsubscribe() { }

    protected override void Begin()
    {
        if (Holds())
            Complete();
        else
            Subscribe();
    }

    protected override void End() => Unsubscribe();

    /// <summary>Something has happened that may have changed the answer.</summary>
    protected void Check() => CompleteIf(Holds());

    protected void CompleteIf(bool holds)
    {
        if (holds)
            Complete();
    }
}
