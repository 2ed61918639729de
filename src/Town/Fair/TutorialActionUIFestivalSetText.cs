namespace Tervik.Town.Fair;

/// <summary>Lets the trader say something in his window, until it closes.</summary>
[StageName("Windows/Fair SetText")]
public sealed class TutorialActionUIFestivalSetText : TutorialAction
{
    [Designer] StringLocale Text = new();
    [Designer] Sprite? Image;

    protected override void Begin()
    {
        GUIManager.GetWindow<UINewFestivalInterface>()?.SetText(Text.Text ?? "", Image);
        Complete();
    }
}
