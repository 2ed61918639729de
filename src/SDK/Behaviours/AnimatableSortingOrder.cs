namespace Tervik.SDK.Behaviours;

/// <summary>Lets an animation bring the picture or the group of pictures beside it before and behind others.</summary>
public sealed class AnimatableSortingOrder : Component
{
    FlatRenderer? sr;
    SortingGroup? sg;

    /// <summary>The order; what follows the point doesn't count.</summary>
    public float sortingLayer { get; set; }

    /// <summary>For the events of a clip.</summary>
    public void SetOrder(float order) => sortingLayer = order;

    protected override void OnWake()
    {
        (sr, sg) = (Get<FlatRenderer>(), Get<SortingGroup>());
        sortingLayer = sg?.SortingOrder ?? sr?.SortingOrder ?? 0;
    }

    protected override void OnLateFrame()
    {
        sr?.SortingOrder = (int)sortingLayer;
        sg?.SortingOrder = (int)sortingLayer;
    }
}
