/*
 * Copies a box to each of BoxPositions on waking and a lion shortly after listening begins, then
 * keeps them in step with the circus through its events. The box at index i shows the task at
 * index i, and is switched off when there is none. A finished task passes through two handlers:
 * the first begins to delay the item effects, the second ends the delay, ties the gains to the
 * filled box and plays them. Both are needed, in that order.
 */
namespace Tervik.Town.Circus;

/// <summary>Puts the boxes before the circus, and lets the lion appear when they are full.</summary>
public sealed class EntityCircusView : ViewOf<EntityCircus>
{
    const float LionDelay = 0.5f;

    static readonly int idIsReady = NameHash.Of("IsReady"), idReadyOnce = NameHash.Of("ReadyOnce");

    [Designer] Template BoxPrefab = null!;

    /// <summary>Where the boxes stand, one for each.</summary>
    [Designer] Transform[] BoxPositions = [];
    [Designer] Transform LionPositon = null!;
    [Designer] Template LionPrefab = null!;

    EntityCircusBox[] boxes = [];
    UnitAppearance? lion;

    /// <summary>
    /// Boxes without a task are switched off and skipped. This lasts only until the next Show of a
    /// box, which sets the flag from its task and IsAllComplete.
    /// </summary>
    public void SetBoxVisible(bool isVisible)
    {
        foreach (var box in boxes)
            if (box.SceneObject.IsOn)
                box.IsVisible = isVisible;
    }

    public EntityCircusBox? GetBox(int index) => boxes.Get(index);

    protected override void OnWake() => boxes = Array.ConvertAll(BoxPositions, MakeBox);

    protected override void Listen(EntityCircus owner)
    {
        owner.OnGenerate += Show;
        owner.OnBeforeTaskComplete += OnBeforeTaskComplete;
        owner.OnTaskComplete += OnTaskComplete;
        this.CallTimeout(MakeLion, LionDelay);
        Show(owner);
    }

    protected override void Ignore(EntityCircus owner)
    {
        owner.OnGenerate -= Show;
        owner.OnBeforeTaskComplete -= OnBeforeTaskComplete;
        owner.OnTaskComplete -= OnTaskComplete;
    }

    EntityCircusBox MakeBox(Transform place)
    {
        var box = BoxPrefab.Root.Copy(place).Get<EntityCircusBox>()!;
        box.Owner = this;
        box.Show(null);
        return box;
    }

    /// <summary>
    /// Until this has run, lion is null and RefreshLion does nothing. Show is repeated at the end
    /// so that the lion also appears for a circus that was complete before.
    /// </summary>
    void MakeLion()
    {
        var made = LionPrefab.Root.Copy(Transform);
        (made.Transform.Position, made.Transform.Rotation) = (LionPositon.Position, LionPositon.Rotation);
        lion = made.Get<UnitAppearance>();
        Show(Owner!);
    }

    void Show(EntityCircus circus)
    {
        for (var i = 0; i < boxes.Length; i++)
            boxes[i].Show(circus.Tasks.Get(i));
        RefreshLion();
    }

    void RefreshLion()
    {
        if (lion == null)
            return;
        lion.SceneObject.IsOn = Owner!.IsAllComplete;
        if (lion.SceneObject.IsOn)
            lion.Animator!.SetBool(idIsReady, true);
    }

    void OnBeforeTaskComplete(EntityCircus circus, QuestInfo task) => PlayerItems.EffectDelayBegin();

    void OnTaskComplete(EntityCircus circus, QuestInfo task)
    {
        var gains = PlayerItems.EffectDelayEnd();
        if (Array.Find(boxes, box => box.Quest == task) is { } filled)
        {
            filled.Show(task);
            foreach (var gain in gains)
                gain.Object = filled.SceneObject;
        }
        // The last task changes IsAllComplete, on which the visibility of all boxes depends, so
        // each is shown again. This also switches the lion on, which has to happen before the
        // trigger below.
        if (circus.IsAllComplete)
            Show(circus);
        if (lion is { SceneObject.IsOn: true })
            lion.Animator!.SetTrigger(idReadyOnce);
        PlayerItems.EffectDelayExecute(gains, 0);
    }
}
