/*
 * Copies target lists between the running script and numbered slots. Act picks the shared array or
 * the one that RootScope keeps for the root script, then clears the slot or lets Move copy in the
 * direction the action asks for. A script's own slots are forgotten when it is over, while the
 * shared ones last until a reset.
 */
namespace Tervik.World.Lessons;

/// <summary>Remembers the targets in one of a few slots, or takes them out again.</summary>
[StageName("Targets/StoreTargets")]
public sealed class TutorialActionTargetsStore : TutorialActionAtOnce
{
    public enum StoreAction { Replace, Add, Clear, Load }

    public sealed class StoredData
    {
        public List<EntityBase> Entities { get; } = [];
        public List<SceneObject> UI { get; } = [];
    }

    public const int StoreSize = 5;

    static readonly RootScope<StoredData?[]> Store = new();

    /// <summary>Shared by all scripts.</summary>
    static readonly StoredData?[] GlobalStore = new StoredData?[StoreSize];

    static TutorialActionTargetsStore() => Statics.OnReset(() => Array.Clear(GlobalStore));

    [Designer(Min = 0, Max = StoreSize - 1)] int Slot { get; set; }
    [Designer] StoreAction Action { get; set; }
    [Designer] bool UseGlobalStorage { get; set; }

    protected override void Act()
    {
        if (Slot is < 0 or >= StoreSize)
        {
            Warn($"there is no slot {Slot}");
            return;
        }
        var slots = UseGlobalStorage ? GlobalStore : Store.Open(Root, () => new StoredData?[StoreSize]);
        if (Action == StoreAction.Clear)
        {
            slots[Slot] = null;
            return;
        }
        // Loading from an unused slot creates an empty entry, so the targets end up empty too.
        var stored = slots[Slot] ??= new();
        if (Action == StoreAction.Load)
            Move(stored.Entities, stored.UI, Targets, UITargets, isReplacing: true);
        else
            Move(Targets, UITargets, stored.Entities, stored.UI, Action == StoreAction.Replace);
        GameCamera.UpdateRestrictions(TargetsKey);
    }

    protected override string Autoname() => $"{base.Autoname()}: {Action}, Slot {Slot}";

    static void Move(List<EntityBase> entities, List<SceneObject> things, List<EntityBase> toEntities, List<SceneObject> toThings, bool isReplacing)
    {
        if (isReplacing)
        {
            toEntities.Clear();
            toThings.Clear();
        }
        // Copies the elements, not the list, so later changes to Targets leave the slot as it was.
        toEntities.AddRange(entities);
        toThings.AddRange(things);
    }
}
