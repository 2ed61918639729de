namespace Tervik.Town.Mine;

/// <summary>A tool that strikes where it was used, and what flies from the blocks that it hits.</summary>
public sealed class UIMineToolAnimation : Component
{
    const float ShrinkSpeed = 3;

    [Designer] Animator anim = null!;
    [Designer] Template blockDestructionEffect = null!;

    /// <summary>Ends when the blow has landed.</summary>
    public static IEnumerator PlayAnimation(UIMine window, EntityMine.Tile target, EntityMineSettings.ToolLogic tool, IReadOnlyList<EntityMine.Tile> tiles)
    {
        if (tool.Settings.ToolPrefab is { } template)
            yield return window.Place(template, target.X, target.Y).Get<UIMineToolAnimation>()!.PlayAnimation(window, tiles);
    }

    /// <summary>Called by the animation.</summary>
    public void PlaySound(string id) => AudioController.Play(id, 1);

    /// <summary>A tool that is hidden while it strikes doesn't come back.</summary>
    protected override void OnDisable() => SceneObject.Destroy();

    IEnumerator PlayAnimation(UIMine window, IReadOnlyList<EntityMine.Tile> tiles)
    {
        yield return anim.WaitForAnimationEnd(0);
        foreach (var tile in tiles)
        {
            var effect = window.Place(blockDestructionEffect, tile.X, tile.Y);
            effect.Get<ParticleSystem>()!.Colors = tile.Block.Crumbs;
            window.CallTimeout(effect.Destroy, effect.Get<ParticleSystem>()!.LongestRun);
        }
        Run(Shrink());
    }

    IEnumerator Shrink()
    {
        var full = Transform.LocalScale;
        for (var t = 0f; t < 1; t += ShrinkSpeed * Time.Delta)
        {
            Transform.LocalScale = full * (1 - Ease.CubicInOut.At(t));
            yield return null;
        }
        SceneObject.Destroy();
    }
}
