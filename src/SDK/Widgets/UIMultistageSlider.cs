namespace Tervik.SDK.Widgets;

/// <summary>A bar with marks where its stages end.</summary>
public class UIMultistageSlider : UIValueSlider
{
    float[] stages = [];

    /// <summary>The bar fills from the right.</summary>
    [Designer] public bool isSliderInverted { get; set; }

    /// <summary>The marks; they lie across the whole bar.</summary>
    [Designer] public GUIList delimiterList { get; set; } = null!;

    /// <param name="_stages">Parts of the bar, 0 to 1. Its ends get no marks.</param>
    public void SetStages(float[] _stages)
    {
        stages = _stages;
        UpdateDelimiters();
    }

    public void UpdateDelimiters()
    {
        delimiterList.Clear();
        var count = 0;
        foreach (var stage in stages)
            if (stage is > 0 and < 1 && !Place(delimiterList.getElement(count++), stage))
                return;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        UpdateDelimiters();
    }

    /// <summary>Sets a mark's near edge to the place of its stage, however wide the bar is.</summary>
    bool Place(GUIItem mark, float stage)
    {
        if (mark.SceneObject.Rect is not { } rect)
        {
            Log.Error("Object must be UI element");
            return false;
        }
        var (place, width) = (isSliderInverted ? 1 - stage : stage, rect.Size.X);
        (rect.AnchorMin, rect.AnchorMax) = (rect.AnchorMin with { X = place }, rect.AnchorMax with { X = place });
        rect.Size = rect.Size with { X = width };
        rect.AnchoredPosition = rect.AnchoredPosition with { X = width * (isSliderInverted ? rect.Pivot.X - 1 : rect.Pivot.X) };
        return true;
    }
}
