/*
 * Redraws an order's remaining wait, its slider and price each second until none is left. Init
 * sets the order and full wait that SetProgress reads, so it comes first.
 */
namespace Tervik.Town.Orders;

/// <summary>Counts down to the next order, and sells it at once.</summary>
public sealed class UIQuestProgressBar : Component
{
    [Designer] Text timeText = null!;
    [Designer] Text priceText = null!;
    [Designer] AnchorSlider slider = null!;
    [Designer] Button speedUpButton = null!;

    QuestInfo? questInfo;
    float max;
    long delta;
    Routine? counting;

    static EntityBoard Board => UIOrdersInterface.questManager!;

    public void Init(QuestInfo questInfo, int index)
    {
        (this.questInfo, max) = (questInfo, Board.RejectTime);
        // Sets delta before the coroutine starts, since Count ends at once on 0.
        SetProgress(questInfo.time);
        this.StartCoroutine(Count(questInfo), ref counting);
    }

    public void SetProgress(long seconds)
    {
        // The argument is the end moment, not a length: 130 at clock 100 leaves 30, and with max
        // 60 the slider stands at 0.5.
        delta = Math.Max(0, seconds - Clocks.time);
        (timeText.Value, slider.Value) = (Language.SecToTime(delta), (max - delta) / max);
        priceText.Value = Board.SpeedUpPrice(questInfo!).Count.ToStringShortened();
    }

    public void SpeedUp()
    {
        if (questInfo != null)
            Board.SpeedUp(questInfo);
    }

    public void SetActive(bool isShown) => SceneObject.IsOn = isShown;

    protected override void OnWake() => speedUpButton.Clicked.Raised += SpeedUp;

    IEnumerator Count(QuestInfo order)
    {
        for (var second = Wait.Seconds(1); delta > 0; SetProgress(order.time))
            yield return second;
    }
}
