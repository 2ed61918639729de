namespace Tervik.World.Cutscenes;

/// <summary>Base of what is done to the animator of each target.</summary>
public abstract class TutorialActionAnimator : TutorialActionAtOnce
{
    protected abstract void Change(Animator animator);

    protected override void Act()
    {
        foreach (var target in GetTargetObjects())
            if (target.GetInChildren<Animator>() is { } animator)
                Change(animator);
            else
                Warn($"Object {target.Name} does not have animator components!");
    }
}
