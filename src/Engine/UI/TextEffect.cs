namespace Tervik.Engine.UI;

/// <summary>Something drawn behind the letters of the text on the same object.</summary>
public abstract class TextEffect : Component
{
    Color color = Color.Parse("#5C3824");

    [Designer] public Color Color { get => color; set => Set(ref color, value); }

    protected void Set<T>(ref T field, T value)
    {
        field = value;
        RedrawText();
    }

    protected internal override void OnEnable() => RedrawText();
    protected internal override void OnDisable() => RedrawText();

    void RedrawText() => SceneObject?.Get<Text>()?.Redraw();
}
