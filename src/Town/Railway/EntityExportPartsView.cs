/*
 * Keeps the look of a station in step with its events, by flags on animators and by one order for
 * each box. Listen subscribes and fills the boxes, and Ignore empties them and unsubscribes. Newly
 * generated orders wait for a delay before they are shown. Around each part of the reward,
 * StartRecord and EndRecord hold back the item effects, which then play from a box.
 */
namespace Tervik.Town.Railway;

/// <summary>What is seen of a station beside its vehicle: signals and the like, and boxes that hold an order each.</summary>
public sealed class EntityExportPartsView : ViewOf<EntityExportParts>
{
    /// <summary>Seconds from one box to the next.</summary>
    const float BoxPause = 0.2f;

    /// <summary>Seconds in which the rewards fly before the next orders show.</summary>
    const float NewOrdersDelay = 4;

    /// <summary>From a box that opens to its reward.</summary>
    const float RewardDelay = 0.7f;

    static readonly int isRepaired = NameHash.Of("IsRepaired"), isActive = NameHash.Of("IsActive");

    [Designer] Animator[] Animators = [];
    [Designer] EntityExportPartsBox[] boxes = [];

    Routine? update;

    public void Refresh()
    {
        foreach (var animator in Animators)
        {
            SetIfKnown(animator, isRepaired, Owner!.IsRepaired);
            // This flag is on while the vehicle is away, the reverse of its being available.
            SetIfKnown(animator, isActive, !Owner.IsVehicleAvailible);
        }
    }

    public void UpdateBoxes()
    {
        // The boxes take turns only while the view is active; otherwise they are filled at once.
        if (IsActive)
            this.StartCoroutine(ShowBoxes(), ref update);
        else
            for (var i = 0; i < boxes.Length; i++)
                boxes[i].Init(Owner!.Requests.Get(i));
    }

    public void UpdateBoxesTimeout() => this.CallTimeout(UpdateBoxes, NewOrdersDelay);

    protected override void Listen(EntityExportParts owner)
    {
        // Must come before UpdateBoxes, because a box finds the station through its Owner.
        Array.ForEach(boxes, box => box.Owner = this);
        Refresh();
        owner.OnShipReturn += Refresh;
        owner.OnShipSend += Refresh;
        owner.OnGenerate += UpdateBoxesTimeout;
        owner.OnBeforeRewardPartTaken += StartRecord;
        owner.OnRewardPartTaken += EndRecord;
        UpdateBoxes();
    }

    protected override void Ignore(EntityExportParts owner)
    {
        Array.ForEach(boxes, box => box.Deinit());
        owner.OnShipReturn -= Refresh;
        owner.OnShipSend -= Refresh;
        owner.OnGenerate -= UpdateBoxesTimeout;
        owner.OnBeforeRewardPartTaken -= StartRecord;
        owner.OnRewardPartTaken -= EndRecord;
    }

    static void SetIfKnown(Animator animator, int parameter, bool value)
    {
        if (animator.HasParameter(parameter))
            animator.SetBool(parameter, value);
    }

    IEnumerator ShowBoxes()
    {
        yield return null;
        var (orders, pause) = (Owner!.Requests, Wait.Seconds(BoxPause));
        for (var i = 0; i < boxes.Length; i++)
        {
            boxes[i].Init(orders.Get(i));
            // Boxes beyond the orders cost no time. With 3 orders and 5 boxes there is a pause
            // after boxes 0, 1 and 2, and the last two follow together.
            if (i < orders.Length)
                yield return pause;
        }
    }

    void StartRecord(int index)
    {
        // EndRecord makes the same test, so that each begin has its end.
        if (boxes.Length > 0)
            PlayerItems.EffectDelayBegin();
    }

    void EndRecord(int index)
    {
        if (boxes.Length == 0)
            return;
        // An index beyond the boxes falls to the last one, but the delays below keep the true
        // index. With 3 boxes, index 4 uses box 2, which clears after 0.8 seconds and gives after
        // 1.5.
        var (gains, box) = (PlayerItems.EffectDelayEnd(), boxes[Math.Min(index, boxes.Length - 1)]);
        gains.ComeFrom(box.SceneObject);
        this.CallTimeout(box.TakeRewards, index * BoxPause);
        PlayerItems.EffectDelayExecute(gains, index * BoxPause + RewardDelay);
    }
}
