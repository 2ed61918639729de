namespace Tervik.SDK.Tutorial;

/// <summary>Makes the script weak, so that it no longer keeps the game from being saved, or strong again.</summary>
[StageName("Misc/SetWeak")]
public sealed class TutorialActionSetWeak : TutorialAction
{
    [Designer] public bool IsWeak { get; set; } = true;

    protected override void Begin()
    {
        Owner.IsWeak = IsWeak;
        Complete();
    }
}
