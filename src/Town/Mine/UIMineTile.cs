/*
 * Draws one cell of the mine from Target. The window keeps tiles in a pool, so Init has to set the
 * pictures anew and drop the highlight of the former cell. RefreshBlock, RefreshOre and
 * RefreshShadowMask each read Target afresh for their own part of the picture. A single routine
 * drives the highlight, and the pointer handlers keep the static CurrentTile, by which a dragged
 * tool finds its aim. A click goes through Owner to an ore or to the tools.
 */
namespace Tervik.Town.Mine;

/// <summary>A cell of the shaft: a block with its edges and cracks, an ore that glints in it, and the darkness over what nobody has seen yet.</summary>
public sealed class UIMineTile : Component, IHoverHandler, IClickHandler
{
    public enum HighlightType { Available = 0, Unavailble = 1, Center = 2 }

    const float FadeSpeed = 8, PulseSpeed = 2;

    /// <summary>The body, and the edges above, right, below and left.</summary>
    [Designer] Image[] images = [];

    /// <summary>Cracks.</summary>
    [Designer] Image damage = null!;
    [Designer] Image ore = null!;

    /// <summary>One for each corner, clockwise from the upper left.</summary>
    [Designer] Image[] shadowParts = [];
    [Designer] Graphic highlight = null!;
    [Designer] Color highlightCenter = Color.White;
    [Designer] Color highlightAvailable = Color.White;
    [Designer] Color highlightUnavailable = Color.White;

    Routine? highlightRoutine;

    static UIMineTile() => Statics.OnReset(() => CurrentTile = null);

    /// <summary>The one under the pointer.</summary>
    public static UIMineTile? CurrentTile { get; set; }

    public UIMine Owner { get; internal set; } = null!;
    public EntityMine.Tile Target { get; private set; } = null!;
    public RectTransform Rect => (RectTransform)Transform;

    /// <summary>Tells which tiles lie over others.</summary>
    internal int Depth => 1000 * Target.Block.id + Target.NodeInGridIndex;

    public void Init(EntityMine.Tile tile)
    {
        Target = tile;
        HideHightlight(instant: true);
        RefreshShadowMask();
        RefreshBlock();
    }

    public void RefreshBlock()
    {
        RefreshOre();
        var isClosed = !Target.Transparent;
        for (var i = 0; i < images.Length; i++)
        {
            // Mask has one bit for each side, and an edge shows where the bit is clear. With Mask
            // 5, bits 0 and 2 are set, so the edges above and below are hidden, and those right
            // and left can show.
            var isEdge = i > 0 && (Target.Mask & 1 << i - 1) == 0;
            images[i].Sprite = Target.Block.Images.Get(i);
            images[i].SceneObject.IsOn = isClosed && images[i].Sprite != null && (i == 0 || isEdge);
        }
        var frames = Target.Owner.Settings.DamageFrames;
        // The first lost point takes frame 0: 3 of 5 HP left gives frame 1. At full HP the index
        // is -1, but then the next line hides the cracks.
        damage.Sprite = frames.GetClamped(Target.Block.HP - Target.HP - 1);
        damage.SceneObject.IsOn = isClosed && Target.HP < Target.Block.HP && damage.Sprite != null;
    }

    public void RefreshShadowMask()
    {
        for (var corner = 0; corner < shadowParts.Length; corner++)
        {
            shadowParts[corner].SceneObject.IsOn = !Target.IsVisible;
            if (!Target.IsVisible)
                shadowParts[corner].Sprite = Darkness.Of(Target.ShadowMask, corner);
        }
    }

    public void RefreshOre()
    {
        ore.Sprite = Target.Ore?.Image;
        ore.SceneObject.IsOn = Target is { Ore: not null, Transparent: false, IsVisible: true };
    }

    /// <summary>Pulses in the colour of a kind until it is hidden.</summary>
    public void ShowHighlight(HighlightType type) => this.StartCoroutine(Pulse(type switch
    {
        HighlightType.Available => highlightAvailable,
        HighlightType.Unavailble => highlightUnavailable,
        _ => highlightCenter,
    }), ref highlightRoutine);

    public void HideHightlight(bool instant)
    {
        // Pulse and FadeOut write the same colour, so the one that runs has to stop first.
        this.StopCoroutine(ref highlightRoutine);
        if (instant)
            (highlight.Color, highlight.SceneObject.IsOn) = (highlight.Color with { A = 0 }, false);
        else
            highlightRoutine = Run(FadeOut());
    }

    void IHoverHandler.OnPointerEnter(PointerEvent pointer) => CurrentTile = this;

    void IHoverHandler.OnPointerExit(PointerEvent pointer)
    {
        // The next tile may have been entered before this one is left, and must not be cleared
        // then.
        if (CurrentTile == this)
            CurrentTile = null;
    }

    /// <summary>Picks up what lies here. Whoever taps a block is shown how to break it, or what he lacks for that.</summary>
    void IClickHandler.OnPointerClick(PointerEvent pointer)
    {
        if (!Owner.IsInteractable)
            return;
        if (Owner.OreFind(Target.X, Target.Y) is { } found)
        {
            if (!Target.Owner.GatherOre(found))
                PlayerItems.Current.StorageRequestUpgrade(found.Container);
        }
        else if (Target is { IsVisible: true, IsBreakable: true } && !Owner.ShowHowToDig(this))
            Owner.OfferTool(this);
    }

    IEnumerator Pulse(Color full)
    {
        // A highlight that is still fading out is on, and the pulse goes on from its colour rather
        // than from nothing.
        if (!highlight.SceneObject.IsOn)
            (highlight.Color, highlight.SceneObject.IsOn) = (full with { A = 0 }, true);
        yield return Fade(full);
        var dim = full with { A = full.A / 2 };
        for (var t = 0f; ; t += PulseSpeed * Time.Delta)
        {
            // The sine's absolute value starts at 0, the full colour that Fade ended on, so
            // nothing jumps; one dip to half the alpha and back takes π / 2, about 1.6 seconds.
            highlight.Color = Color.Lerp(full, dim, MathF.Abs(MathF.Sin(t)));
            yield return null;
        }
    }

    IEnumerator FadeOut()
    {
        yield return Fade(highlight.Color with { A = 0 });
        highlight.SceneObject.IsOn = false;
    }

    IEnumerator Fade(Color to)
    {
        var from = highlight.Color;
        for (var t = 0f; t < 1; t += FadeSpeed * Time.Delta)
        {
            highlight.Color = Color.Lerp(from, to, t);
            yield return null;
        }
        // The loop draws nothing at t = 1, so the exact colour is set here.
        highlight.Color = to;
    }
}
