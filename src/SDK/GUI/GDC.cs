/*
 * Compares the distinct textures used by images and sprite renderers with the atlas names read
 * from their ids, and logs an error when there are more textures than names. CreateCheckObject
 * puts the component on an object of its own, and OnFrame counts down and hands what FindPictures
 * collects to Check. Check refills both lists through PlaceTexture before Report reads them, so
 * that order matters. Once Statistics.isFirstWaveLog is off, the object destroys itself when the
 * timer next runs out.
 */
namespace Tervik.SDK;

/// <summary>While somebody watches this device, reports pictures of the interface and of the world that lie outside the shared atlases.</summary>
public sealed class GDC : Component
{
    const int LargePicture = 3000;

    readonly List<Texture> _textures = [];
    readonly List<string> _atlases = [];
    /// <summary>
    /// Seconds to the next check: ten before the first, then half a second between checks.
    /// </summary>
    float _tm = 10;

    /// <summary>Runs once after the first scene has loaded.</summary>
    public static void CreateCheckObject()
    {
        if (Scenes.Find<GDC>() != null)
            return;
        var counter = new SceneObject("Atlas Counter");
        counter.MoveTo(Scenes.Lasting);
        counter.Add<GDC>();
    }

    protected override void OnFrame()
    {
        _tm -= Time.Delta;
        if (_tm >= 0)
            return;
        _tm = 0.5f;
        if (!Statistics.isFirstWaveLog)
            SceneObject.Destroy();
        else if (Player.Current != null)
            Check(FindPictures());
    }

    static List<(Transform Place, Texture Texture)> FindPictures() =>
    [
        .. from image in Scenes.FindAll<Image>() where image.IsActive && image.Sprite != null select (image.Transform, image.Sprite!.Texture),
        .. from renderer in Scenes.FindAll<SpriteRenderer>() where renderer.Sprite != null select (renderer.Transform, renderer.Sprite!.Texture),
    ];

    void Check(List<(Transform Place, Texture Texture)> pictures)
    {
        _textures.Clear();
        _atlases.Clear();
        foreach (var picture in pictures)
            PlaceTexture(picture.Texture);
        if (_textures.Count > _atlases.Count)
            Log.Error(Report(pictures));
    }

    void PlaceTexture(Texture texture)
    {
        if (_textures.Contains(texture))
            return;
        _textures.Add(texture);
        // A single picture stays in the texture list without adding an atlas name, so even one
        // tips the comparison in Check.
        if (IsSinglePicture(texture))
            return;
        var parts = texture.Id.Split('-');
        // The name is the part before the last dash-separated one: "a-ui-0" gives "ui". An id
        // without a dash is its own name.
        var atlas = parts.Length > 1 ? parts[^2] : texture.Id;
        if (atlas != "")
            _atlases.AddOnce(atlas);
    }

    string Report(List<(Transform Place, Texture Texture)> pictures)
    {
        var report = $"textures: {_textures.Count} .. {string.Concat(_textures.Select(texture => texture.Id + "; "))}";
        foreach (var atlas in _atlases)
            if (_textures.Count(texture => texture.Id.Contains($"-{atlas}-")) is > 1 and var count)
                report += $"\r\nAtlas {atlas}: {count}\r\n";
        foreach (var texture in _textures.Where(IsSinglePicture))
        {
            var users = pictures.Where(picture => picture.Texture.Id == texture.Id);
            report += $"\r\n{texture.Id}: {string.Concat(users.Select(user => "\r\n" + Hierarchy(user.Place)))}\r\n";
        }
        return report;
    }

    /// <summary>
    /// Width and height are added: 1500 x 1500 still counts as single, 2048 x 1024 does not.
    /// </summary>
    static bool IsSinglePicture(Texture texture) =>
        !texture.Id.StartsWith(Texture.AtlasMark, StringComparison.Ordinal) && texture.Width + texture.Height <= LargePicture;

    static string Hierarchy(Transform transform) =>
        transform.Parent == null ? transform.Name : $"{Hierarchy(transform.Parent)}.{transform.Name}";
}
