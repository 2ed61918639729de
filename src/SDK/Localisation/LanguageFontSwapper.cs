/*
 * Changes font, size and line spacing of its target texts when the language changes or the
 * component is enabled. Each change first puts the original values back, so that factors don't
 * pile up, and then applies the swaps listed for the new language, if there are some.
 */
namespace Tervik.SDK.Localisation;

/// <summary>Gives texts other fonts in languages that need them.</summary>
public sealed class LanguageFontSwapper : LanguageReciever
{
    [Designer] Text[] possibleTargets = [];

    /// <summary>The texts before the first swap.</summary>
    OrignalState[]? originals;

    public Text[] TargetTexts => possibleTargets;

    public override void ChangedLanguage(LanguageCode _code)
    {
        foreach (var original in originals ?? [])
            original.Revert();
        if (LanguageFontSwapperSettings.GetInfo(_code) is not { } info)
            return;
        // Taken once, before the first swap, so later changes to these values by others are undone
        // at the next language change.
        originals ??= Array.ConvertAll(possibleTargets, text => new OrignalState(text, text.Font, text.Size, text.LineSpacing));
        foreach (var text in possibleTargets)
            if (Array.FindLast(info.Swaps, swap => swap.Source == text.Font) is { } swap)
                Apply(swap, text);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        // Switches made while it was disabled didn't reach it, so it catches up here.
        ChangedLanguage(Language.CurrentLanguage);
    }

    static void Apply(LanguageFontSwapperSettings.SwapTarget swap, Text text)
    {
        text.Font = swap.Target;
        // A factor of 0.9 turns size 25 into 22.
        if (swap.fontResize > 0)
            text.Size = MathF.Truncate(swap.fontResize * text.Size);
        text.LineSpacing *= swap.spacingResize;
    }

    readonly record struct OrignalState(Text Target, Font Font, float Size, float Spacing)
    {
        public void Revert() => (Target.Font, Target.Size, Target.LineSpacing) = (Font, Size, Spacing);
    }
}
