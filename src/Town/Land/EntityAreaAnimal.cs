namespace Tervik.Town.Land;

/// <summary>Roams land that the player could buy.</summary>
public sealed class EntityAreaAnimal : EntityOnClosedLand
{
    const byte ClickPriority = 10;

    /// <summary>Units a second, at ease and when it has to move on.</summary>
    const float Stroll = 0.3f, Trot = 0.8f;

    /// <summary>Seconds of rest after a walk, and until the next attempt where it couldn't walk.</summary>
    const float Rest = 15, Retry = 1;

    readonly List<Node> free = [];

    TownUnit? unit;
    Node? curNode;
    Routine? pause;

    /// <summary>It goes to another place at once.</summary>
    public void MoveTo(Area area)
    {
        Area = area;
        unit?.OnStop -= OnStop;
        unit?.Stop();
        unit?.OnStop += OnStop;
        MoveStart(Trot);
    }

    protected override void Init()
    {
        base.Init();
        IsTemporary = true;
        GetData<ComponentMapObjectData>()!.IsClickableSet(this, false, ClickPriority);
    }

    protected override void OnViewEnable()
    {
        base.OnViewEnable();
        unit = GetViewComponentInChildren<TownUnit>();
        unit?.OnStop += OnStop;
        MoveStart(Stroll);
    }

    protected override void OnViewDisable()
    {
        unit?.OnStop -= OnStop;
        unit = null;
        base.OnViewDisable();
    }

    void MoveStart(float speed)
    {
        if (unit is not { IsMoving: false } || Area == null)
            return;
        unit.Speed = speed;
        free.Clear();
        foreach (var node in Area.Nodes)
            if (node.Walkable && node != curNode && node.GetObject() == null)
                free.Add(node);
        if (free.Count == 0)
            return;
        curNode = Chance.Pick(free);
        if (!unit.Move(curNode.WorldPosition))
            WalkIn(Retry);
    }

    void OnStop(Unit walker)
    {
        if (!walker.IsMoving)
            WalkIn(Rest + walker.Appearance.CurrentAnimationTimeLeft());
    }

    void WalkIn(float seconds)
    {
        if (ViewObject.OrNull() is not { } view)
            return;
        view.StopCoroutine(ref pause);
        pause = view.CallTimeout(() => MoveStart(Stroll), seconds);
    }
}
