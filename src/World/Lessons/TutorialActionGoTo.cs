namespace Tervik.SDK.Tutorial;

/// <summary>Goes on at another stage. Loops need a stage that waits, or they never leave the frame.</summary>
[StageName("Misc/GoTo")]
public sealed class TutorialActionGoTo : TutorialAction
{
    [Designer] public TutorialStage? Target { get; set; }

    protected override void Begin() => Target?.Owner.StateChange(Target);

    protected override string Autoname() => $"{base.Autoname()} {Target?.name ?? "NULL"}";
}
