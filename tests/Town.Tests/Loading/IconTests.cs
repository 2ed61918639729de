/*
 * Looks for icons in windows that have not been painted yet, both after the town has settled and
 * in the shop at the moment it opens. An icon counts as blank while its private field "prepare"
 * still holds something.
 */
using System.Reflection;

namespace Tervik.Town.Tests.Loading;

public class IconTests : TownRun
{
    /// <summary>
    /// Found by name, so it must be renamed here whenever the field in Sprite is.
    /// </summary>
    static readonly FieldInfo unpainted = typeof(Sprite).GetField("prepare", BindingFlags.Instance | BindingFlags.NonPublic)!;

    [Fact]
    public void The_first_windows_open_without_blanks()
    {
        Enter();
        Play(5);
        Assert.Empty(Blanks(Scenes.FindAll<WindowBase>(withInactive: true)));
        var shop = GUIManager.GetWindow<ShopWindow>()!;
        shop.Open();
        // No frame passes after opening, so the icons must be ready beforehand.
        Assert.Empty(Blanks([shop]));

        static List<string> Blanks(List<WindowBase> windows) =>
            [.. from window in windows
                from image in window.SceneObject.GetAllInChildren<Image>(withInactive: true)
                let icon = image.Sprite
                where icon != null && unpainted.GetValue(icon) != null
                select $"{icon.Id} in {window.SceneObject.Name}"];
    }
}
