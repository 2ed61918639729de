namespace Tervik.World.Gains;

/// <summary>What shows a gain or a loss on its way.</summary>
public interface IDropAnimation
{
    SceneObject SceneObject { get; }

    /// <summary>The rule that called for it.</summary>
    DropAnimator.Settings Settings { get; set; }

    /// <param name="from">Where it begins; where the pointer is for null.</param>
    /// <param name="to">Where it ends; nowhere in particular for null.</param>
    /// <param name="indicator">What counts the item.</param>
    void Play(ItemData? item, double count, DisplayType displayType, Transform? from, Transform? to, ResourceIndicator? indicator);
}
