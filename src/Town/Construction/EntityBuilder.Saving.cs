namespace Tervik.Town.Construction;

// A site is saved once it is paid for.
partial class EntityBuilder
{
    const string TargetKey = "bld", PackedKey = "packed", PaidKey = "paid", PackKey = "pack";

    public override JsonObject? Serialize()
    {
        if (!IsSet || Entity == null || base.Serialize() is not { } data)
            return null;
        data[TargetKey] = EntityID;
        if (Pack != null)
            data[PackKey] = Pack.level;
        if (PackedEntity != null)
            data[PackedKey] = PackedEntity.DeepClone();
        if (isFinishPaid)
            data[PaidKey] = true;
        return data;
    }

    public override void Deserialize(JsonObject? data)
    {
        base.Deserialize(data);
        EntityID = data.Get(TargetKey, 0);
        (PackedEntity, isFinishPaid) = (data.Get<JsonObject>(PackedKey), data.Get(PaidKey, false));
        if (Entity is not { } target)
        {
            Destroy(isClearing: false, removeViewObject: true);
            return;
        }
        (EntityData, Pack) = (target, FindPack(target, data.Get(PackKey, -1)) ?? FindPack(target) ?? (PackedEntity == null ? null : UnsoldPack));
        ApplyLogic(target);
        IsSet = true;
        IsComplete = !jobs.GotJob();
    }
}
