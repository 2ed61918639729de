namespace Tervik.SDK.WorldBubbles;

/// <summary>Shows a few words or a bonus.</summary>
public class BubbleText : Bubble
{
    [Designer] Text textMesh = null!;

    public void Set(string _text) => textMesh.Value = _text;

    /// <param name="_bonus">0.25 reads +25%.</param>
    public void Set(float _bonus) => Set($"+{MathF.Round(_bonus * 100)}%");
}
