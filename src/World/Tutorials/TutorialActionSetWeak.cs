namespace Tervik.SDK.Tutorial;

/// <summary>Makes the script weak, so that it no longer keeps the game from being saved, or strong again.</summary>
public sealed class TutorialActionSetWeak : TutorialAction
{
    public const string Name = "Misc/SetWeak";

    [Designer] public bool IsWeak { get; set; } = true;

    protected override void Begin()
    {
        Owner.IsWeak = IsWeak;
        Complete();
    }
}
