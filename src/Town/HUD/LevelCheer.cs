namespace Tervik.Town.HUD;

/// <summary>Celebrates a new level, and lets its gifts fly from here.</summary>
public sealed class LevelCheer : Component
{
    protected override void OnEnable() => Player.OnLevelUpAnimation += Cheer;
    protected override void OnDisable() => Player.OnLevelUpAnimation -= Cheer;

    void Cheer(Player player, int level)
    {
        AudioController.Play("levelup", 1);
        Effects.Play(GameCamera.PointCamera() + 2 * Vector3.UnitY, "Confetti");
        PopOnEnable.DoScaling(Transform);
        PlayerExperience.ApplyRewardEffects(SceneObject);
    }
}
