/*
 * On start, adds a copy of each listed bubble to one group on the node found for its Transform,
 * then fills it according to its type. Bubbles of other types stay as their prefab made them.
 */
namespace Tervik.Town.Gallery;

/// <summary>Floats a bubble of each given kind over its object.</summary>
public sealed class BubbleShow : Component
{
    [Designer] List<SceneObject> bubbles = [];
    [Designer] Sprite? picture;

    protected override void OnStart()
    {
        var group = Bubbles.GetBubbleNode(Transform)!.GroupAdd("show", 0, false);
        foreach (var bubble in bubbles)
            Fill(group.AddPrefab(bubble.Get<Bubble>()));
    }

    void Fill(Bubble? bubble)
    {
        switch (bubble)
        {
            case BubbleText text:
                text.Set(0.25f);
                break;
            case BubbleFill fill:
                fill.Set(picture, 0.6f);
                break;
            // An icon that brings its own sprite keeps it.
            case BubbleIcon icon when icon.GetSprite() == null:
                icon.Set(picture, SpriteMode.Normal);
                break;
        }
    }
}
