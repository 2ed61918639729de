namespace Tervik.Town.Land;

/// <summary>Works on closed land, with a rest now and then. A tap on him offers the land.</summary>
public sealed class EntityMower : EntityOnClosedLand
{
    const byte ClickPriority = 5;
    static readonly int off = NameHash.Of("off");

    UnitAppearance? unitAppearence;
    Routine? work;

    /// <summary>How many rounds he works before a rest; the upper end is left out.</summary>
    [Designer] IntPair loopCount = new(2, 4);

    /// <summary>The land on which he stands.</summary>
    public override Area? Area { get => base.Area ??= AreaManager.FindArea(ViewObjectWorldPosition); set => base.Area = value; }

    /// <summary>He is there as long as his land is closed, and nothing else is to be known of him.</summary>
    public override JsonObject? Serialize() => null;

    protected override void Init()
    {
        base.Init();
        var map = GetData<ComponentMapObjectData>()!;
        map.IsClickableSet(this, true, ClickPriority);
        map.OnSelectFirst += OnTap;
    }

    protected override void OnViewEnable()
    {
        base.OnViewEnable();
        Area.OnTimerEnd += Finish;
        unitAppearence = GetViewComponentInChildren<UnitAppearance>();
        if (unitAppearence != null)
            ViewObject!.StartCoroutine(Work(unitAppearence), ref work);
    }

    protected override void OnViewDisable()
    {
        Area.OnTimerEnd -= Finish;
        base.OnViewDisable();
    }

    bool OnTap(bool isOwnPlayer)
    {
        if (!isOwnPlayer || Area is not { } area)
            return false;
        AreaManager.SelectArea(area);
        return true;
    }

    void Finish(Area area)
    {
        if (area != Area)
            return;
        Area.OnTimerEnd -= Finish;
        ViewObject.StopCoroutine(ref work);
        unitAppearence?.TriggerState(off, false);
    }

    IEnumerator Work(UnitAppearance figure)
    {
        while (true)
        {
            yield return figure.PlayLoops(Chance.Pick(figure.IdleAnimationStates), Chance.Range(loopCount.Left, loopCount.Right));
            yield return figure.PlayLoops(off, 2);
        }
    }
}
