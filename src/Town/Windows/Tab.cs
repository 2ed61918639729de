/*
 * Swaps a button's colours, and turns its text effects off while it is chosen. TabRow calls Show
 * on all its tabs at each new choice.
 */
namespace Tervik.Town.Windows;

/// <summary>A button that stays light while it is the chosen one of its row.</summary>
public sealed class Tab : Component
{
    [Designer] Shape face = null!;
    [Designer] Text label = null!;
    [Designer] Color chosenFace = Color.Parse("#FFF6E2");
    [Designer] Color chosenEdge = Color.Parse("#E0C08A");
    [Designer] Color chosenText = Color.Parse("#7A4B2B");

    (Color Face, Color Edge, Color Text)? usual;

    public void Show(bool isChosen)
    {
        // Taken once, before the first overwrite; later the chosen colours could be stored as the
        // usual ones.
        usual ??= (face.Color, face.EdgeColor, label.Color);
        (face.Color, face.EdgeColor, label.Color) = isChosen ? (chosenFace, chosenEdge, chosenText) : usual.Value;
        foreach (var effect in label.SceneObject.GetAll<TextEffect>())
            effect.IsEnabled = !isChosen;
    }
}
