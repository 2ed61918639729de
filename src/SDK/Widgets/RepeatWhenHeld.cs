namespace Tervik.SDK.Widgets;

/// <summary>Lets a button that is held go on as if it were pressed again and again.</summary>
[Needs<Button>]
public sealed class RepeatWhenHeld : Component, IPressHandler
{
    const float FirstPause = 0.35f, Pause = 0.06f;

    Routine? clicking;

    public void OnPointerDown(PointerEvent pointer) => this.StartCoroutine(Click(), ref clicking);

    public void OnPointerUp(PointerEvent pointer) => this.StopCoroutine(ref clicking);

    IEnumerator Click()
    {
        yield return Wait.Seconds(FirstPause);
        for (var pause = Wait.Seconds(Pause); ;)
        {
            Get<Button>()!.Click();
            yield return pause;
        }
    }
}
