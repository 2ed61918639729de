namespace Tervik.SDK.Entities;

/// <summary>What stands for an entity in the scene, and where things are put on it.</summary>
public sealed class EntityView : Component
{
    const string ChildNodeName = "childs";

    /// <summary>How far bubbles float above the entity.</summary>
    const float BubbleClearance = 0.2f;

    IEntityView[]? viewInterfaces;

    /// <summary>Null once the entity has let go of it.</summary>
    public EntityBase? Entity { get; set; }

    /// <summary>Where the entity's bubbles float; null while the scene has no bubbles.</summary>
    public BubbleNode? BubbleNode => field ??= MakeBubbleNode();

    /// <summary>Where the views of entities that belong to this one hang.</summary>
    public Transform ChildNode { get => field ??= MakeChildNode(); set; } = null!;

    public IEntityView[] ViewInterfaces => viewInterfaces ??= [.. SceneObject.GetAllInChildren<IEntityView>(withInactive: true)];

    BubbleNode? MakeBubbleNode()
    {
        var height = Entity?.EntityData.Size.Y ?? 0;
        return height > 0 ? Bubbles.GetBubbleNode(Transform, new(0, height + BubbleClearance, 0)) : Bubbles.GetBubbleNode(Transform);
    }

    /// <summary>Whatever hangs there follows the first child, which is the model and may move.</summary>
    Transform MakeChildNode()
    {
        var model = Transform.Children.FirstOrDefault();
        var node = new SceneObject(ChildNodeName, Transform).Transform;
        if (model != null)
            node.SetParent(model);
        return node;
    }
}
