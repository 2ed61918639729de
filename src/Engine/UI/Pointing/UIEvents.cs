using System.Runtime.InteropServices;

namespace Tervik.Engine.UI.Pointing;

/// <summary>Finds what the pointer does on the interface and tells the elements that handle it.</summary>
public static class UIEvents
{
    const double DoubleClickTime = 0.3;

    static readonly PointerEvent pointer = new();
    static readonly List<UIHit> hits = [];
    static readonly List<Component> handlers = [];
    static SceneObject? hovered;
    static SceneObject? clicked;
    static Component? focus;

    /// <summary>What the last press could click, if anything, and when.</summary>
    static (SceneObject? Thing, double Time) lastPress = (null, double.NegativeInfinity);

    static UIEvents() => Statics.OnReset(() =>
    {
        hits.Clear();
        (pointer.Target, pointer.Pressed, pointer.Dragged, hovered, clicked, focus) = (null, null, null, null, null, null);
        (pointer.Position, pointer.IsDragging, pointer.IsStray, DragThreshold) = (default, false, false, 8);
        lastPress = (null, double.NegativeInfinity);
    });

    /// <summary>How far the pressed pointer has to move for a drag, in points of the desktop.</summary>
    public static float DragThreshold { get; set; } = 8;

    public static PointerEvent Pointer => pointer;

    /// <summary>Whether the interface, and not the world, lies under the pointer.</summary>
    public static bool IsPointerOverUI => pointer.Target != null;

    /// <summary>What takes the keys, such as a text field. A press elsewhere takes the focus away.</summary>
    public static Component? Focus
    {
        get => focus is { IsActive: true } ? focus : null;
        set => focus = value;
    }

    /// <summary>Everything at a pixel that catches the pointer, topmost first.</summary>
    public static void Raycast(Vector2 pixel, List<UIHit> found)
    {
        var real = pointer.Position;
        pointer.Position = pixel;
        Raycast(found);
        pointer.Position = real;
    }

    /// <summary>
    /// Calls a method on the nearest object, from this one upwards, that has active components of a kind: on each of them. Returns that object.
    /// </summary>
    public static SceneObject? Send<T>(SceneObject? from, Action<T> deliver) where T : class
    {
        var receiver = FindHandler<T>(from);
        Tell(receiver, deliver);
        return receiver;
    }

    /// <summary>The nearest object, from this one upwards, that has an active component of a kind.</summary>
    static SceneObject? FindHandler<T>(SceneObject? from) where T : class
    {
        for (var at = from.OrNull()?.Transform; at != null; at = at.Parent)
            if (Handles<T>(at.SceneObject))
                return at.SceneObject;
        return null;
    }

    /// <summary>Adds the hits of one canvas, topmost first.</summary>
    internal static void Raycast(Canvas canvas, Vector2 pixel, List<UIHit> found, Raycaster? raycaster)
    {
        var first = found.Count;
        foreach (var sheet in canvas.Sheets)
            foreach (var graphic in sheet.Graphics)
                if (graphic.CatchesPointer && graphic.Group is not { LetsPointerThrough: true } && graphic.IsAt(pixel))
                    found.Add(new(graphic.SceneObject, raycaster, graphic.Depth));
        Sort(found, first);
    }

    static void Raycast(List<UIHit> found)
    {
        Stage.Refresh();
        found.Clear();
        for (var i = 0; i < Stage.Canvases.Count; i++)
        {
            var canvas = Stage.Canvases[i];
            var first = found.Count;
            if (canvas.Get<Raycaster>() is { } raycaster)
            {
                if (raycaster.IsActive)
                    raycaster.Raycast(pointer, found);
            }
            else
                Raycast(canvas, pointer.Position, found, null);
            for (var j = first; j < found.Count; j++)
                if (found[j].Depth < 0)
                    found[j] = found[j] with { Depth = canvas.TopDepth };
        }
        Sort(found, 0);
    }

    static void Sort(List<UIHit> found, int first) =>
        CollectionsMarshal.AsSpan(found)[first..].Sort(static (a, b) => b.Depth.CompareTo(a.Depth));

    /// <summary>Handles what the player did since the last frame.</summary>
    internal static void Run()
    {
        pointer.Delta = Input.Pointer - pointer.Position;
        pointer.Position = Input.Pointer;
        pointer.Scroll = Input.Wheel;
        Raycast(hits);
        pointer.Target = hits.Count > 0 ? hits[0].Object : null;
        Hover();
        if (Input.WentDown)
            Press();
        Drag();
        if (Input.WentUp)
            Release();
        if (pointer.Scroll != 0)
            Tell<IScrollHandler>(FindHandler<IScrollHandler>(pointer.Target), static handler => handler.OnScroll(pointer));
    }

    static void Hover()
    {
        var next = FindHandler<IHoverHandler>(pointer.Target);
        if (next == hovered)
            return;
        Tell<IHoverHandler>(hovered, static handler => handler.OnPointerExit(pointer));
        hovered = next;
        Tell<IHoverHandler>(hovered, static handler => handler.OnPointerEnter(pointer));
    }

    static void Press()
    {
        var focused = Focus;
        // Where frames take long, two clicks do too.
        var isDouble = Time.RealNow < lastPress.Time + Math.Max(DoubleClickTime, 5 * Time.RealDelta) && Vector2.Distance(pointer.Position, pointer.PressPosition) < DragThreshold * Screen.Density;
        pointer.PressPosition = pointer.Position;
        pointer.Pressed = FindHandler<IPressHandler>(pointer.Target);
        pointer.Dragged = FindHandler<IDragHandler>(pointer.Target);
        clicked = FindHandler<IClickHandler>(pointer.Target);
        pointer.IsStray = isDouble && clicked != lastPress.Thing;
        if (!pointer.IsStray)
            lastPress = (clicked, Time.RealNow);
        if (focused != null && (pointer.Target == null || !pointer.Target.Transform.IsUnder(focused.Transform)))
            Focus = null;
        Tell<IPressHandler>(pointer.Pressed, static handler => handler.OnPointerDown(pointer));
    }

    static void Drag()
    {
        if (pointer.Dragged == null)
            return;
        if (!pointer.IsDragging)
        {
            if (Vector2.Distance(pointer.Position, pointer.PressPosition) < DragThreshold * Screen.Density)
                return;
            pointer.IsDragging = true;
            clicked = null;
            if (pointer.Pressed != pointer.Dragged)
                EndPress();
            Tell<IDragHandler>(pointer.Dragged, static handler => handler.OnBeginDrag(pointer));
        }
        if (pointer.Delta != Vector2.Zero)
            Tell<IDragHandler>(pointer.Dragged, static handler => handler.OnDrag(pointer));
    }

    static void Release()
    {
        EndPress();
        if (pointer.IsDragging)
        {
            Tell<IDropHandler>(FindHandler<IDropHandler>(pointer.Target), static handler => handler.OnDrop(pointer));
            Tell<IDragHandler>(pointer.Dragged, static handler => handler.OnEndDrag(pointer));
        }
        else if (clicked != null && clicked == FindHandler<IClickHandler>(pointer.Target))
            Tell<IClickHandler>(clicked, static handler => handler.OnPointerClick(pointer));
        (pointer.Dragged, pointer.IsDragging, clicked) = (null, false, null);
    }

    static void EndPress()
    {
        Tell<IPressHandler>(pointer.Pressed, static handler => handler.OnPointerUp(pointer));
        pointer.Pressed = null;
    }

    /// <summary>The handlers are listed first, since one may remove another; one that fails doesn't keep the rest from hearing.</summary>
    static void Tell<T>(SceneObject? receiver, Action<T> call) where T : class
    {
        if (!receiver.IsAlive())
            return;
        var first = handlers.Count;
        for (var i = 0; i < receiver.Components.Count; i++)
            if (receiver.Components[i] is T && receiver.Components[i].IsActive)
                handlers.Add(receiver.Components[i]);
        var end = handlers.Count;
        for (var i = first; i < end; i++)
            if (handlers[i] is { IsActive: true } and T handler)
                Guard.Call(handler, call);
        handlers.RemoveRange(first, handlers.Count - first);
    }

    static bool Handles<T>(SceneObject thing)
    {
        var components = thing.Components;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is T && components[i].IsActive)
                return true;
        return false;
    }
}
