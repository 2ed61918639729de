namespace Tervik.SDK.Tutorial;

/// <summary>Waits until other code completes it.</summary>
public sealed class TutorialActionPause : TutorialAction
{
    public const string Name = "Misc/Pause";
}
