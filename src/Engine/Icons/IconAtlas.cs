using Tervik.Engine.Models;

namespace Tervik.Engine.Icons;

/// <summary>Pictures of models for the interface, side by side on a few textures.</summary>
public sealed class IconAtlas
{
    const int IconSize = 160;
    const int InRow = 12;

    Texture page = null!;
    IconPainter? painter;
    int count;

    /// <summary>Done when all icons are painted.</summary>
    public Task Painting { get; private set; } = Task.CompletedTask;

    /// <summary>The icon of a model. The model is made and painted while the game goes on, and the icon shows as soon as it is done.</summary>
    public Sprite Add(string name, Func<Model> model)
    {
        var place = count++ % (InRow * InRow);
        if (place == 0)
            page = new(IconSize * InRow, IconSize * InRow) { HasMipmaps = true };
        var (row, column) = Math.DivRem(place, InRow);
        var (texture, pixels) = (page, page.Pixels);
        Painting = Painting.ContinueWith(_ =>
        {
            painter ??= new(IconSize);
            painter.Paint(model(), pixels, texture.Width, column * IconSize, row * IconSize);
            MainThread.Post(() => texture.MarkChanged(row * IconSize, IconSize));
        }, TaskScheduler.Default);
        return new() { Id = name, Texture = page, Region = new(column * IconSize, row * IconSize, IconSize, IconSize) };
    }
}
