/*
 * Puts an animal bubble on a yard when it comes into sight and has a node for one. A static set
 * remembers the yards already served; a yard leaves it when it goes out of sight, and loading a
 * player empties it, so the next sighting makes a new bubble.
 */
namespace Tervik.Town.Animals;

/// <summary>Gives every yard that comes into sight a bubble for its animals.</summary>
public sealed class AnimalBubbleCreator : Component
{
    static readonly HashSet<EntityBase> yards = [];

    static AnimalBubbleCreator() => Statics.OnReset(yards.Clear);

    public static void Create(EntityBase? entity)
    {
        if (entity is not EntityYard { BubbleNode: { } node } yard || yards.Contains(yard) || Bubbles.BPrefab<AnimalBubble>(BubbleType.Animal) is not { } bubble)
            return;
        Bubbles.ShowCustom(node, null, bubble);
        bubble.Init(yard);
        // Remembered only after success, so a yard without a node or prefab is tried again.
        yards.Add(yard);
    }

    protected override void OnEnable()
    {
        EntityBase.OnEntityVisibility += OnVisibility;
        Player.OnBeforeLoad += OnBeforeLoad;
    }

    protected override void OnDisable()
    {
        EntityBase.OnEntityVisibility -= OnVisibility;
        Player.OnBeforeLoad -= OnBeforeLoad;
    }

    static void OnVisibility(EntityView view, bool isVisible)
    {
        if (isVisible)
            Create(view.Entity);
        else if (view.Entity is { } entity)
            yards.Remove(entity);
    }

    static void OnBeforeLoad(Player player, bool isFirstLoad) => yards.Clear();
}
