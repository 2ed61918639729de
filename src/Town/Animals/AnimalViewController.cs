/*
 * Turns the state of an animal into animator flags, a sound and walking. Listen hooks the view to
 * the animal's events and to the map's drags, and Ignore undoes it; in between OnStateChanged
 * drives the display, while OnCollected resets the needs once a product is taken. Walking needs a
 * yard, whose waypoints the unit follows.
 */
namespace Tervik.Town.Animals;

/// <summary>Shows how an animal feels: hungry, on its way through the yard, or proud of what it has made.</summary>
public sealed class AnimalViewController : ViewOf<EntityAnimal>
{
    static readonly int IsHungry = NameHash.Of("IsHungry"), IsReady = NameHash.Of("IsReady");
    static readonly int Collect = NameHash.Of("Collect"), Click = NameHash.Of("Click"), Idle = NameHash.Of("Idle");

    [Designer] Animator? anim;
    [Designer(Names = typeof(AudioClip))] string startSound = "pop";

    Unit _unit = null!;
    EntityState shown;

    protected override void Listen(EntityAnimal owner)
    {
        // Begins with the present state, so that an animal already producing gets no start sound
        // when PRODUCE is announced again.
        shown = owner.CurrentEntityState;
        owner.OnStateChangedEvent += OnStateChanged;
        owner.OnCollected += OnCollected;
        _unit = owner.GetViewComponentInChildren<Unit>()!;
        if (anim == null)
        {
            Log.Error($"[AnimalViewController: {SceneObject.Name}] Не найден аниматор");
            return;
        }
        OnCollected();
        owner.MapObjectData.OnSelectSecond += OnTap;
        Map.OnDragStart += OnDragStart;
        Map.OnDragFinalize += OnDragEnd;
    }

    protected override void Ignore(EntityAnimal owner)
    {
        // Without an animator Listen returns before it hooks up taps and drags; removing a handler
        // that was never added does nothing.
        Map.OnDragStart -= OnDragStart;
        Map.OnDragFinalize -= OnDragEnd;
        owner.OnStateChangedEvent -= OnStateChanged;
        owner.OnCollected -= OnCollected;
        owner.MapObjectData.OnSelectSecond -= OnTap;
    }

    void OnStateChanged(EntityBase entity, EntityState state)
    {
        switch (state)
        {
            case EntityState.NONE or EntityState.IDLE:
                _unit.Stop();
                ShowNeeds(!Owner!.jobs.GotDrop(), Owner.jobs.GotDrop());
                anim?.SetTrigger(Idle);
                break;
            case EntityState.PRODUCE:
                // Setting an animal's yard announces its present state again; that must start the
                // walk along the new yard's path, but not the sound.
                if (shown != state)
                    AudioController.Play(startSound, 1);
                ShowNeeds(false, false);
                Walk();
                break;
            case EntityState.STATIC:
                _unit.Stop();
                ShowNeeds(false, false);
                break;
        }
        shown = state;
    }

    void OnCollected()
    {
        ShowNeeds(true, false);
        anim?.SetTrigger(Collect);
    }

    void OnTap(bool isOwnPlayer) => anim!.SetTrigger(Click);

    void OnDragStart(IMapObject thing)
    {
        if (IsYard(thing))
            _unit.Stop();
    }

    void OnDragEnd(IMapObject? thing)
    {
        // The job may have ended during the drag, so only an animal still producing walks on.
        if (IsYard(thing) && Owner!.CurrentEntityState == EntityState.PRODUCE)
            Walk();
    }

    bool IsYard(IMapObject? thing) => thing != null && Owner!.Yard?.Map.mapObject == thing;

    void Walk()
    {
        if (Owner!.Yard is { } yard)
            _unit.MoveAround(yard.GetPath(), null);
    }

    void ShowNeeds(bool isHungry, bool isReady)
    {
        anim?.SetBool(IsHungry, isHungry);
        anim?.SetBool(IsReady, isReady);
    }
}
