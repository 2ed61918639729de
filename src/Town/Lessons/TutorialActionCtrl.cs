namespace Tervik.Town.Lessons;

/// <summary>Takes the camera, the map and the interface from the player, except for the targets. He has everything back when the script or its branch ends.</summary>
[StageName("Camera/SetRestrictions")]
public sealed class TutorialActionCtrl : TutorialActionAtOnce
{
    [Designer] GameCamera.Restrictions Restrictions { get; set; } = GameCamera.Restrictions.Everything;

    /// <summary>What he has whoever takes it.</summary>
    [Designer] GameCamera.Restrictions Permissions { get; set; }
    [Designer] bool AllowTargets { get; set; } = true;
    [Designer] bool AllowUITargets { get; set; } = true;

    /// <summary>The lists themselves are handed over, so that later targets can be used too.</summary>
    protected override void Act()
    {
        GameCamera.Block(TargetsKey, Restrictions);
        GameCamera.Allow(TargetsKey, Permissions, AllowUITargets ? UITargets : null, AllowTargets ? Targets : null);
    }
}
