/*
 * Replaces the plain flight of an ore by three steps in one routine: the chest opens, a copy of
 * its insides flies to the counter, and the empty chest shrinks away.
 */
namespace Tervik.Town.Mine;

/// <summary>A chest among the ores. It opens, and what was in it flies away.</summary>
public sealed class UIMineChest : UIMineItem
{
    const string OpenState = "open";

    [Designer] Animator anim = null!;
    [Designer] Template insidesPrefab = null!;

    protected override IEnumerator PlayGatherAnimator(ResourceIndicator counter)
    {
        anim.Play(OpenState);
        yield return anim.WaitForAnimationEnd(0);
        var insides = insidesPrefab.Root.Copy(Transform.Parent).Get<UIMineItem>()!;
        insides.SceneObject.IsOn = true;
        // The copy is the chest's sibling, so it has to be put where the chest stands.
        insides.Transform.Position = Transform.Position;
        insides.Init(Target);
        yield return insides.PlayGather(counter);
        for (var t = 0f; t < 1; t += Time.Delta)
        {
            Transform.LocalScale = new(1 - Ease.CubicInOut.At(t));
            yield return null;
        }
        SceneObject.Destroy();
    }
}
