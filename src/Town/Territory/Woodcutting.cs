/*
 * Clears wild growth in two taps. Watch hooks the tap of each entity of a listed category when it
 * becomes visible; Tap then either marks the entity with an axe bubble or, if it was marked
 * already, starts Fell. Only one entity is marked at a time, and Forget takes the mark away after
 * a few seconds.
 */
namespace Tervik.Town.Territory;

/// <summary>Lets the player clear away what grows wild: a tap shows an axe, another one uses it.</summary>
public sealed class Woodcutting : Component
{
    const float Patience = 4;

    /// <summary>The categories of what can be cleared.</summary>
    [Designer] List<string> categories = [];

    [Designer] Sprite axe = null!;

    /// <summary>What is tapped and waits for the axe.</summary>
    EntityBase? marked;
    Routine? forgetting;

    protected override void OnEnable() => EntityBase.OnEntityVisibility += Watch;

    protected override void OnDisable() => EntityBase.OnEntityVisibility -= Watch;

    void Watch(EntityView view, bool isShown)
    {
        if (view.Entity is not { } entity || !categories.Contains(entity.EntityData.Settings.CategoryName))
            return;
        if (isShown && entity.GetData<ComponentMapObjectData>() is { } place)
            place.OnSelectSecond += isOwn => Tap(entity, isOwn);
    }

    void Tap(EntityBase entity, bool isOwn)
    {
        if (!isOwn)
            return;
        // Must be read before Forget, which clears the mark. A tap on another entity therefore
        // moves the axe there instead of felling.
        var isAgreed = entity == marked;
        Forget();
        if (isAgreed)
            Run(Fell(entity));
        else
            Mark(entity);
    }

    void Mark(EntityBase entity)
    {
        marked = entity;
        // Pressing the bubble counts as the second tap, since the entity is the marked one by
        // then.
        entity.BubbleNode?.GroupAdd(nameof(Woodcutting), 0, true).Icon(axe, BubbleType.Button).AddOnClick(() => Tap(entity, true));
        this.StartCoroutine(ExCoroutine.Caller(Forget, Patience), ref forgetting);
    }

    void Forget()
    {
        Bubbles.Hide(marked?.BubbleNode, nameof(Woodcutting), 0);
        marked = null;
    }

    /// <summary>
    /// Three strokes, 0.22 seconds apart, take about 0.66 seconds before the entity goes and the
    /// player gets 1 experience.
    /// </summary>
    static IEnumerator Fell(EntityBase entity)
    {
        var pause = Wait.Seconds(0.22f);
        for (var stroke = 0; stroke < 3; stroke++)
        {
            AudioController.Play("chop", 1);
            entity.GetData<ComponentMapObjectData>()!.Pump();
            yield return pause;
        }
        // The entity may have been destroyed during the pauses; then there is neither effect nor
        // reward.
        if (entity.IsDestroyed)
            yield break;
        Effects.Play(entity.ViewObjectWorldPosition, "Puff");
        PlayerItems.Current.AddItem(Item.ExperienceID, 1, entity.ViewGameObject, ProcessMethod.NoCheck, DisplayType.Normal);
        entity.Destroy(isClearing: false, removeViewObject: true);
    }
}
