using System.Runtime.InteropServices;

namespace Tervik.Engine.Icons;

/// <summary>Pictures of models for the interface, side by side on a few textures.</summary>
public sealed class IconAtlas
{
    const int IconSize = 160;
    const int InRow = 5;

    /// <summary>Around each icon its outermost pixels go on, so that small ones don't show a line of their neighbours.</summary>
    const int Gutter = 4;
    const int CellSize = IconSize + 2 * Gutter;

    readonly Easel[] easels = [.. Enumerable.Range(0, 4).Select(_ => new Easel())];
    Texture page = null!;
    int count;

    /// <summary>What is painted stays so when the game begins anew.</summary>
    readonly Dictionary<string, Sprite> done = [];

    /// <summary>Done when all icons that somebody wanted to see are painted.</summary>
    public Task Painting => Task.WhenAll(easels.Select(easel => easel.Work));

    /// <summary>The icon of a model. It is painted as soon as somebody wants to see it, while the game goes on, and so beside those that are seen with it.</summary>
    public Sprite Add(Model model) => new(icon => Paint(icon, painter => painter.Paint(model))) { Id = model.Id };

    /// <summary>The same for its front alone, as a piece of a wall.</summary>
    public Sprite AddFront(Model model, string name) => new(icon => Paint(icon, painter => painter.PaintFront(model))) { Id = name };

    void Paint(Sprite icon, Func<IconPainter, byte[]> paint)
    {
        if (done.TryGetValue(icon.Id, out var same))
        {
            (icon.Texture, icon.Region) = (same.Texture, same.Region);
            return;
        }
        var place = count++ % (InRow * InRow);
        // Pages fill with whatever is seen first, so each counts as an atlas of its own.
        if (place == 0)
            page = new(CellSize * InRow, CellSize * InRow) { Id = $"{Texture.AtlasMark}icons{count / (InRow * InRow)}-page", HasMipmaps = true };
        var (row, column) = Math.DivRem(place, InRow);
        var (texture, left, bottom) = (page, column * CellSize, row * CellSize);
        (icon.Texture, icon.Region) = (page, new(left + Gutter, bottom + Gutter, IconSize, IconSize));
        var painting = new TaskCompletionSource();
        icon.Painting = painting.Task;
        easels[count % easels.Length].Paint(paint, pixels =>
        {
            Show(pixels, texture, left, bottom);
            done[icon.Id] = icon;
            painting.SetResult();
        });
    }

    /// <summary>Puts an icon into its place as a whole, so that nobody sees it half painted.</summary>
    static void Show(byte[] icon, Texture texture, int left, int bottom)
    {
        var from = MemoryMarshal.Cast<byte, int>(icon);
        var to = MemoryMarshal.Cast<byte, int>(texture.Pixels.AsSpan());
        for (var y = 0; y < CellSize; y++)
        {
            var line = from.Slice(Math.Clamp(y - Gutter, 0, IconSize - 1) * IconSize, IconSize);
            var cell = to.Slice((bottom + y) * texture.Width + left, CellSize);
            cell[..Gutter].Fill(line[0]);
            line.CopyTo(cell[Gutter..]);
            cell[^Gutter..].Fill(line[^1]);
        }
        texture.MarkChanged(bottom, CellSize);
    }

    /// <summary>Paints its icons one after the other, beside the other easels.</summary>
    sealed class Easel
    {
        IconPainter? painter;

        public Task Work { get; private set; } = Task.CompletedTask;

        /// <param name="show">Gets the pixels on the game's thread.</param>
        public void Paint(Func<IconPainter, byte[]> paint, Action<byte[]> show) => Work = Work.ContinueWith(_ =>
        {
            painter ??= new(IconSize);
            var icon = paint(painter);
            MainThread.Post(() => show(icon));
        }, TaskScheduler.Default);
    }
}
