/*
 * Shows a copy of a character template under a parent and plays its idle animations from this
 * component. Init notes template and animation and calls Pull, which keeps a copy of the same name
 * or else hands it back through Push and gets another from InstantiateProcessed. Copies not in use
 * wait in a static list and are found again by object name. With autoDespawn the copy goes back
 * when the component is disabled, and Appear pulls one again from lastUsed. Deinit ends the use
 * and restores the colours first.
 */
namespace Tervik.World.People;

/// <summary>Shows a character in a window, best in a <see cref="Diorama"/>. All windows share the copies that are not in use.</summary>
public sealed class MobPrefabPool : Component
{
    /// <summary>Lets the window settle first.</summary>
    const float FirstDelay = 0.1f;

    /// <summary>
    /// Holds copies that Push has switched off. One may be destroyed while it waits, so
    /// InstantiateProcessed sorts out the dead before it searches.
    /// </summary>
    static readonly List<SceneObject> prefabPool = [];

    /// <summary>Where the copy stands; the object itself when not given.</summary>
    [Designer] Transform? prefabParent;

    /// <summary>Whether the copy serves others while this is out of sight.</summary>
    [Designer] bool autoDespawn = true;

    [Designer] bool dontApplyUILayer;

    StringHashed currentAnimation = "";
    /// <summary>
    /// The template, not the copy. It outlives OnDisable, so that Appear can pull a copy again;
    /// Deinit clears it, and then OnEnable brings nothing back.
    /// </summary>
    SceneObject? lastUsed;
    Routine? mobAnimatorRoutine, delayedInitRoutine;
    Material? defaultMaterial;
    List<Renderer>? spriteList;
    bool repainted;

    static MobPrefabPool() => Statics.OnReset(prefabPool.Clear);

    [Designer] public SceneObject? PrefabDefault { get; set; }

    /// <summary>What it does first.</summary>
    [Designer] public StringHashed FirstAnimation { get; set; } = "";

    public SceneObject? CurrentPrefab { get; private set; }

    public SceneObject? Init(SceneObject? template) => Init(template, FirstAnimation);

    public SceneObject? Init(SceneObject? template, StringHashed animation)
    {
        currentAnimation = animation;
        // Otherwise the timer of OnWake would still call Appear and start the animation anew.
        this.StopCoroutine(ref delayedInitRoutine);
        lastUsed = template;
        if (template == null)
            return null;
        CurrentPrefab = Pull(template);
        // While inactive only the copy is made; OnEnable starts the loop later with
        // currentAnimation.
        if (IsActive)
            RestartClickerAnim(null);
        return CurrentPrefab;
    }

    /// <summary>The copy of a template, in place of the present one if that is another's.</summary>
    public SceneObject Pull(SceneObject template)
    {
        if (CurrentPrefab.OrNull() is { } current && current.Name == template.Name)
            return current;
        Push();
        return CurrentPrefab = InstantiateProcessed(template, prefabParent ?? Transform, dontApplyUILayer, false);
    }

    /// <summary>Leaves the copy to others.</summary>
    public void Push()
    {
        if (CurrentPrefab.IsAlive())
        {
            prefabPool.Add(CurrentPrefab);
            CurrentPrefab.IsOn = false;
        }
        CurrentPrefab = null;
    }

    /// <summary>
    /// The loop runs as a routine of this component; the copy's own UnitAppearance is switched off
    /// and only lends its states and animator. Null stands for the animation given to Init.
    /// </summary>
    public void StartClickerAnim(SceneObject clicker, StringHashed? customStartAnimation) =>
        UnitAppearance.StartAnimationLoop(clicker.Get<UnitAppearance>(), this, ref mobAnimatorRoutine, customStartAnimation ?? currentAnimation);

    public void RestartClickerAnim(StringHashed? customStartAnimation)
    {
        if (CurrentPrefab.IsAlive())
            StartClickerAnim(CurrentPrefab, customStartAnimation);
    }

    /// <summary>
    /// Shares mobAnimatorRoutine with the idle loop, so that starting one ends the other.
    /// </summary>
    public void LoopSingleAnimation(StringHashed loopAnimation)
    {
        if (CurrentPrefab.IsAlive())
            UnitAppearance.StartSingleAnimationLoop(CurrentPrefab.Get<UnitAppearance>(), this, ref mobAnimatorRoutine, loopAnimation);
    }

    /// <summary>Shows the character in another look. Bodies take on its colour only.</summary>
    public void ReColor(Material? material)
    {
        repainted = material != defaultMaterial;
        ReColor(spriteList ??= SceneObject.GetAllInChildren<Renderer>(withInactive: true), material);
    }

    /// <summary>The same with any object.</summary>
    public static void ReColor(SceneObject shown, Material? material) => ReColor(shown.GetAllInChildren<Renderer>(withInactive: true), material);

    static void ReColor(List<Renderer> renderers, Material? material)
    {
        foreach (var renderer in renderers)
            if (renderer is FlatRenderer flat)
                flat.Material = material ?? Material.Default;
            else
                renderer.Color = material?.Tint ?? Color.White;
    }

    /// <summary>
    /// The order counts: the colours are restored while spriteList is still at hand, and Push comes
    /// last, since from then on another window may take the copy.
    /// </summary>
    public void Deinit()
    {
        if (repainted)
            ReColor(defaultMaterial);
        (spriteList, lastUsed) = (null, null);
        this.StopCoroutine(ref mobAnimatorRoutine);
        Push();
    }

    /// <summary>The same, and the copy waits somewhere else.</summary>
    public void Deinit(Transform? newParent)
    {
        var released = CurrentPrefab;
        Deinit();
        if (released.IsAlive() && newParent != null)
            released.Transform.SetParent(newParent, keepWorldPlace: false);
    }

    /// <summary>A copy that only looks like the character and does nothing of its own.</summary>
    public static SceneObject InstantiateProcessed(SceneObject template, Transform parent, bool dontApplyUILayer, bool dontChangeTransform)
    {
        prefabPool.RemoveAll(copy => !copy.IsAlive());
        var shown = prefabPool.FindLast(copy => copy.Name == template.Name);
        if (shown != null)
            prefabPool.Remove(shown);
        else
            shown = Process(template.CopyAsleep(), dontApplyUILayer);
        var place = shown.Transform;
        place.SetParent(parent, keepWorldPlace: false);
        place.LocalPosition = Vector3.Zero;
        // With dontChangeTransform scale and rotation stay, but the local position is zero all the
        // same.
        if (!dontChangeTransform)
            Fit(place, shown.Get<UnitAppearance>() != null, template.Get<UnitAppearanceConfig>());
        shown.IsOn = true;
        return shown;
    }

    /// <summary>Whether there was one to switch off.</summary>
    public static bool DeativateComponent<T>(SceneObject obj) where T : Component
    {
        if (obj.Get<T>() is not { } component)
            return false;
        component.IsEnabled = false;
        return true;
    }

    protected override void OnWake()
    {
        defaultMaterial = Materials.Get(MaterialType.Sprite);
        if (PrefabDefault == null)
            return;
        if (autoDespawn)
        {
            lastUsed = PrefabDefault;
            // If the window is hidden within FirstDelay, OnDisable cancels this, and the next
            // OnEnable calls Appear at once.
            delayedInitRoutine = this.CallTimeout(Appear, FirstDelay);
        }
        else if (CurrentPrefab == null)
            Init(PrefabDefault);
    }

    protected override void OnEnable()
    {
        if (delayedInitRoutine == null)
            Appear();
    }

    protected override void OnDisable()
    {
        this.StopCoroutine(ref delayedInitRoutine);
        if (autoDespawn)
            Push();
    }

    void Appear()
    {
        // Without this OnEnable would take the timer for pending and skip Appear.
        delayedInitRoutine = null;
        // A copy pulled again begins with FirstAnimation; one that was kept goes on with
        // currentAnimation.
        if (autoDespawn && CurrentPrefab == null && lastUsed != null)
            Init(lastUsed);
        else
            RestartClickerAnim(null);
    }

    /// <summary>
    /// Done once for each new copy; those from the pool have been through it. Unit is an
    /// IDisableInGUI too, so one on the copy is switched off as well.
    /// </summary>
    static SceneObject Process(SceneObject copy, bool keepLayers)
    {
        DeativateComponent<UnitAppearance>(copy);
        DeativateComponent<WalkAgent>(copy);
        DeativateComponent<BoxCollider>(copy);
        foreach (var component in copy.GetAll<IDisableInGUI>())
            ((Component)component).IsEnabled = false;
        if (copy.GetInChildren<Billboard>(withInactive: true) is { } billboard)
        {
            billboard.Transform.LocalRotation = Quaternion.Identity;
            billboard.IsEnabled = false;
        }
        if (!keepLayers)
            foreach (var part in copy.GetAllInChildren<Transform>(withInactive: true))
                part.SceneObject.Layer = GUIManager.UILayer;
        return copy;
    }

    /// <summary>
    /// Divides by the height to bring characters to one size, and mirrors them with a negative X
    /// unless the config is inverted. Height 2 without inversion gives (-1, 1, 1) / 2 = (-0.5, 0.5,
    /// 0.5). Without a config the height counts as 1, and objects that are no characters get scale
    /// one.
    /// </summary>
    static void Fit(Transform place, bool isCharacter, UnitAppearanceConfig? config)
    {
        var side = config is { IsInvertedHorizontal: true } ? 1 : -1;
        place.LocalScale = isCharacter ? new Vector3(side, 1, 1) / (config?.Height ?? 1) : Vector3.One;
        // The world rotation, so that a turned parent doesn't tilt the copy.
        place.Rotation = Quaternion.Identity;
    }
}
