namespace Tervik.SDK.Tutorial;

/// <summary>Waits until other code completes it.</summary>
[StageName("Misc/Pause")]
public sealed class TutorialActionPause : TutorialAction;
