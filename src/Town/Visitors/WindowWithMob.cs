/*
 * Shows a copy of an entity's mob beside a window's text, and reuses copies by turning them on and
 * off. Opening the window shows the mob; closing it hides the copies and stops the animation, but
 * keeps them in the list for later. They share one animation routine.
 */
namespace Tervik.Town.Visitors;

/// <summary>A window about an entity in which somebody stands beside what it says.</summary>
public abstract class WindowWithMob : EntityWindowBase
{
    /// <summary>The copies made so far, named for their templates.</summary>
    readonly List<SceneObject> allMobs = [];

    /// <summary>Where they stand.</summary>
    [Designer] protected SceneObject mobParent { get; set; } = null!;

    Routine? animation;

    /// <summary>Who is shown.</summary>
    [Designer] protected EntityData? mobEntityData { get; set; }

    public void ShowMob()
    {
        if (mobEntityData?.prefab is not { } template)
            return;
        mobParent.IsOn = true;
        ShowMobsPrefab(template.Root);
    }

    public void ShowMobsPrefab(SceneObject template)
    {
        HideMobsPrefabs();
        // Two templates of the same name share whichever copy was made first.
        if (allMobs.Find(mob => mob.Name == template.Name) is not { } known)
        {
            SetMobsPrefab(template);
            return;
        }
        known.IsOn = true;
        StartClickerAnim(known);
    }

    /// <summary>
    /// Neither looks for a known copy nor hides the others; ShowMobsPrefab does both before it
    /// comes here.
    /// </summary>
    public void SetMobsPrefab(SceneObject template)
    {
        var mob = MobPrefabPool.InstantiateProcessed(template, mobParent.Transform, false, false);
        allMobs.Add(mob);
        StartClickerAnim(mob);
    }

    public void HideMobsPrefabs()
    {
        foreach (var mob in allMobs)
            mob.IsOn = false;
        this.StopCoroutine(ref animation);
    }

    public void StartClickerAnim(SceneObject mob) => UnitAppearance.StartAnimationLoop(mob.Get<UnitAppearance>(), this, ref animation, null);

    protected override void OnOpen()
    {
        ShowMob();
        base.OnOpen();
    }

    protected override void OnClose()
    {
        HideMobsPrefabs();
        base.OnClose();
    }
}
