namespace Tervik.Town.Meadow;

/// <summary>Goods that wait at a house or field in a bubble, and fill up again some time after they were taken.</summary>
public sealed class Basket : Component, ITappable
{
    static readonly Vector2[] squash = [new(1.06f, 0.9f), new(0.97f, 1.06f), new(1, 1)];

    [Designer] ItemData item = null!;
    [Designer] int count = 1;

    /// <summary>Seconds until it is full again.</summary>
    [Designer] float time = 20;
    [Designer] SceneObject bubble = null!;
    [Designer] Image icon = null!;

    public void Tap()
    {
        PopOnEnable.DoScaling(Transform, 0.25f, squash);
        if (bubble.IsOn)
            Take();
        else
            AudioController.Play("tap", 0.7f);
    }

    void Take()
    {
        if (!PlayerItems.Current.AddItem(item.ID, count, bubble, ProcessMethod.Reject, DisplayType.Normal))
        {
            AudioController.Play("error", 1);
            return;
        }
        AudioController.Play("collect", 1);
        bubble.IsOn = false;
        Run(FillUp());
    }

    protected override void OnEnable()
    {
        icon.Sprite = item.Icon;
        if (!bubble.IsOn)
            Run(FillUp());
    }

    IEnumerator FillUp()
    {
        yield return Wait.Seconds(time);
        bubble.IsOn = true;
    }
}
