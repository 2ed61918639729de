namespace Tervik.SDK.Entities;

/// <summary>What panels and views ask of anything that produces.</summary>
public interface IEntityProducer
{
    bool IsReady();
    bool IsIdle();
    bool IsWorking();
    bool DropIsFull();
    EntityDrop[] GetDrop();
    bool TryCollect(EntityDrop? drop);
}
