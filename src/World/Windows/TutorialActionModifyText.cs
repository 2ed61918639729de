namespace Tervik.World.Windows;

/// <summary>Writes something else on the first target that bears a text.</summary>
[StageName("UI/ModifyText")]
public sealed class TutorialActionModifyText : TutorialActionAtOnce
{
    [Designer] StringLocale Text { get; set; } = new("");

    protected override void Act() =>
        UITargets.Where(target => target.IsAlive()).Select(target => target.Get<Text>()).FirstOrDefault(text => text != null)?.Value = Text.Text ?? "";

    protected override string Autoname() => Text.IsAssigned() ? $"{base.Autoname()}: {Text.Tag}" : base.Autoname();
}
