/*
 * Shows the explorer's icon and the remaining time over ruins where a research runs, and passes a
 * tap on to them.
 */
namespace Tervik.Town.Ruins;

/// <summary>Shows over ruins who searches them, and for how long yet.</summary>
public sealed class RuinsBubble : Bubble
{
    [Designer] Text text = null!;
    [Designer] Image image = null!;

    EntityRuins? ruins;
    Routine? countdown;

    public void Init(EntityRuins _entityRuins)
    {
        ruins = _entityRuins;
        image.Sprite = ruins.EntityLaboratory?.GetMob(ruins)?.Icon;
        StartCountdown();
    }

    public override void OnTap() => ruins?.GetData<ComponentMapObjectData>()?.OnObjectSelect();

    protected override void OnEnable()
    {
        base.OnEnable();
        StartCountdown();
    }

    void StartCountdown()
    {
        // Init and OnEnable may come in either order; whichever is later finds both conditions met
        // and starts the countdown.
        if (IsActive && ruins != null)
            this.StartCoroutine(CountDown(), ref countdown);
    }

    IEnumerator CountDown()
    {
        var second = Wait.Seconds(1);
        // The job is read anew each second, so a research that was sped up or has ended stops the
        // loop.
        while (ruins!.CurrentJob is { Timer: > 0 } research)
        {
            text.Value = Language.SecToTime(research.Timer);
            yield return second;
        }
    }
}
