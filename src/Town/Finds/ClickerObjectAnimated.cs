namespace Tervik.Town.Finds;

/// <summary>One that is up to something while it waits.</summary>
public class ClickerObjectAnimated : ClickerObject
{
    Animator? mechanim;

    /// <summary>The shortest and the longest time from one idle animation to the next, in seconds.</summary>
    [Designer] FloatPair AnimationChangeTimer = new(3, 5);

    /// <summary>Seconds from the tap until it vanishes.</summary>
    [Designer] float DestroyTimeout = 1;
    [Designer] string SpawnAnims = "";
    [Designer] List<string> IdleAnims = ["Idle"];
    [Designer] List<string> ClickAnims = ["Click"];

    protected override void OnWake()
    {
        base.OnWake();
        mechanim = GetInChildren<Animator>(withInactive: true);
    }

    protected override void OnInit()
    {
        base.OnInit();
        if (SpawnAnims != "")
            mechanim?.Play(SpawnAnims);
    }

    protected override void OnCollected()
    {
        IsClickable = false;
        StopRoutines();
        if (mechanim == null)
        {
            base.OnCollected();
            return;
        }
        if (ClickAnims.Count > 0)
            mechanim.Play(Chance.Pick(ClickAnims));
        this.CallTimeout(base.OnCollected, DestroyTimeout);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (IdleAnims.Count > 0)
            Run(PlayIdle());
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        StopRoutines();
    }

    IEnumerator PlayIdle()
    {
        yield return Wait.FrameEnd;
        while (true)
        {
            yield return Wait.Seconds(AnimationChangeTimer.GetRandom());
            mechanim?.Play(Chance.Pick(IdleAnims));
        }
    }
}
