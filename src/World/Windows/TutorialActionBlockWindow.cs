namespace Tervik.World.Windows;

/// <summary>Keeps windows of some kinds closed until the script ends or the next such stage, and says why. Without kinds it only opens them to the player again.</summary>
[StageName("Windows/Block")]
public sealed class TutorialActionBlockWindow : TutorialActionAtOnce
{
    sealed record Block(List<WindowBase> Windows, Func<bool> Veto);

    /// <summary>One at most.</summary>
    static readonly RootScope<Block> wnds = new((_, block) =>
    {
        foreach (var window in block.Windows)
            window.CanOpen -= block.Veto;
    });

    [Designer] TypeSerialized[] Types { get; set; } = [];
    [Designer] StringLocale BlockText { get; set; } = new("");

    protected override void Act()
    {
        wnds.CloseAll();
        if (Types.Length == 0)
            return;
        var message = BlockText;
        var block = new Block([.. Types.Select(type => type.Type == null ? null : GUIManager.GetWindow(type.Type)).OfType<WindowBase>()], () => Refuse(message));
        foreach (var window in block.Windows)
            window.CanOpen += block.Veto;
        wnds.Set(Root, block);
    }

    static bool Refuse(StringLocale message)
    {
        if (message.IsAssigned())
            Messages.Show(message.Text!, 1);
        return false;
    }
}
