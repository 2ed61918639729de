namespace Tervik.SDK.Entities;

/// <summary>A workshop, which takes orders as long as a place in its queue is free.</summary>
public class EntityBusiness : EntityProducer
{
    public override bool IsIdle() => !IsWorking() || jobs.GetJobs().Count < jobs.GetQueueSlots();

    public override bool DropIsFull() => false;

    protected override Dictionary<int, Vector3> PlacesOfProducts() => FactoryBubbleCreator.GetPlaces(this);
}
