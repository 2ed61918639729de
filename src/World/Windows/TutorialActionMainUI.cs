namespace Tervik.World.Windows;

/// <summary>Hides the main interface until the script ends, or shows it whoever hides it.</summary>
[StageName("Windows/ShowHideMainUI")]
public sealed class TutorialActionMainUI : TutorialActionAtOnce
{
    static readonly RootScope<ITutorialStageController> hiding = new((root, _) => GUIManager.UIReset(root));

    [Designer] bool Show { get; set; }

    /// <summary>The parts that stay as they are.</summary>
    [Designer] string[] Parts { get; set; } = [];

    public string GetPartsLabel() => Show ? "Ignored Parts" : "Remaining Parts";

    protected override void Act()
    {
        hiding.Forget(Root);
        if (Show)
        {
            GUIManager.UIShowAll(Root, Parts);
            return;
        }
        hiding.Set(Root, Root);
        GUIManager.UIHideAll(Root, Parts);
    }
}
