namespace Tervik.Town.Scenery;

/// <summary>Turns the work of a building into a show: out of a box comes a flying saucer and visits one part of the floor after the other.</summary>
public sealed class UfoAnimatorManager : ViewOf<EntityBusiness>
{
    const float ArrivalTime = 4, VisitTime = 1.5f, ActPause = 2;
    const string Stay = "stay", Off = "off";

    /// <summary>How the saucer flies over each part of the floor.</summary>
    static readonly string[] visits = ["right_down", "left_up", "right_up", "left_down"];

    [Designer] Animator boxAnimator = null!;
    [Designer] Animator ufoAnimator = null!;
    [Designer] Animator floorAnimator = null!;

    /// <summary>The first act in the box differs from the others.</summary>
    string act = "in";
    bool isEnding;

    protected override void Listen(EntityBusiness owner)
    {
        owner.jobs.OnProduceBegin += OnBegin;
        owner.jobs.OnProduceFinish += OnFinish;
        TurnOff();
        if (owner.IsWorking())
            Run(PlayBeginAnimation());
    }

    protected override void Ignore(EntityBusiness owner)
    {
        owner.jobs.OnProduceBegin -= OnBegin;
        owner.jobs.OnProduceFinish -= OnFinish;
    }

    void OnBegin(ComponentJobQueueData queue, EntityJob job)
    {
        // One that follows another at once waits for the end of the show before.
        if (!isEnding)
            Restart(PlayBeginAnimation());
    }

    void OnFinish(ComponentJobQueueData queue, EntityJob job) => Restart(PlayEndAnimation());

    void Restart(IEnumerator show)
    {
        StopRoutines();
        isEnding = false;
        Run(show);
    }

    void TurnOff()
    {
        boxAnimator.SceneObject.IsOn = false;
        ufoAnimator.Play(Off);
    }

    IEnumerator PlayBeginAnimation()
    {
        ufoAnimator.Play("korob");
        yield return Wait.Seconds(ArrivalTime);
        boxAnimator.SceneObject.IsOn = true;
        yield return PlayOut(boxAnimator, "start");
        yield return TurnOn();
    }

    IEnumerator TurnOn()
    {
        yield return null;
        for (act = "in"; Owner!.IsWorking();)
            for (var part = 1; part <= visits.Length; part++)
                yield return Visit(part);
    }

    IEnumerator Visit(int part)
    {
        yield return PlayOut(floorAnimator, $"start_{part}");
        floorAnimator.Play($"on_{part}");
        ufoAnimator.Play(visits[part - 1]);
        yield return Wait.Seconds(VisitTime);
        floorAnimator.Play($"end_{part}");
        yield return Wait.Seconds(ActPause);
        yield return PlayOut(boxAnimator, act);
        act = "in2";
    }

    IEnumerator PlayEndAnimation()
    {
        isEnding = true;
        floorAnimator.Play(Off);
        if (ufoAnimator.CurrentState().Hash != NameHash.Of(Stay))
            yield return Wait.Seconds(ufoAnimator.CurrentState().TimeLeft);
        ufoAnimator.Play(Stay);
        yield return PlayOut(boxAnimator, "end");
        TurnOff();
        isEnding = false;
        if (Owner!.IsWorking())
            Run(PlayBeginAnimation());
    }

    static IEnumerator PlayOut(Animator animator, string state)
    {
        animator.Play(state, 0);
        yield return null;
        yield return Wait.Seconds(animator.CurrentState().TimeLeft);
    }
}
