namespace Tervik.SDK.Entities;

/// <summary>People at home: they work on their first recipe again and again, for as long as somebody collects.</summary>
public class EntityHouse : EntityProducer
{
    public override VIP.BoosterType TimeBooster => VIP.BoosterType.None;

    public override void Start()
    {
        base.Start();
        GoOn();
    }

    public override void Deserialize(JsonObject? data)
    {
        base.Deserialize(data);
        GoOn();
    }

    protected override void Init()
    {
        base.Init();
        jobs.OnDropsClaimed += OnDropClaimed;
        // There is nothing to choose at a house, so a tap is enough.
        Map.OnSelectFirst += isOwn => isOwn && TryCollect(null);
    }

    void OnDropClaimed(ComponentJobQueueData queue) => GoOn();

    /// <summary>Nobody asked for it, so it never costs gems, and it leaves other players' towns alone.</summary>
    void GoOn()
    {
        if (Player.IsCurrent() && IsIdle() && CanStart(jobs.RecipeList.FirstOrDefault()))
            StartJob();
    }
}
