/*
 * Listens for item changes and passes each to the first counter that shows the item. A gain with a
 * living source and normal display goes through Send, which announces the number of pieces to the
 * indicator and starts one Fly coroutine for each; every landing reports one step. Any other
 * change sets the counter's value at once.
 */
namespace Tervik.Town.HUD;

/// <summary>Keeps the counters up to date, and lets what the player gains fly there from where it came from.</summary>
public sealed class Gains : Component
{
    const int MostPieces = 6;
    const float FlightTime = 0.65f, Pause = 0.06f;

    /// <summary>The template of a flying piece.</summary>
    [Designer] SceneObject piece = null!;

    readonly List<ItemCounter> counters = [];

    /// <summary>
    /// Until this has run the list is empty and Show ignores changes.
    /// </summary>
    protected override void OnStart() => GUIManager.Canvas!.SceneObject.GetAllInChildren(counters, withInactive: true);

    protected override void OnEnable() => PlayerItems.ItemUpdatedEventEndGlobal += Show;
    protected override void OnDisable() => PlayerItems.ItemUpdatedEventEndGlobal -= Show;

    void Show(Player player, int id, double count, SceneObject? source, DisplayType display, bool isFirst)
    {
        if (counters.Find(one => one.ItemId == id) is not { } counter)
            return;
        if (count > 0 && source.IsAlive() && display == DisplayType.Normal)
            Send(counter, (int)Math.Min(count, MostPieces), GUIManager.PositionConvert(source, CoordSpace.UISpaceLocal));
        else
            counter.Indicator.SetValue(counter.Owned, true);
    }

    void Send(ItemCounter counter, int pieces, Vector3 from)
    {
        // A fresh object identifies this gain in the start call and in the steps of its pieces.
        // With 6 pieces the last one sets off after 5 * 0.06 = 0.3 seconds.
        var gain = new object();
        counter.Indicator.AnimationStart(gain, counter.Owned, pieces);
        for (var i = 0; i < pieces; i++)
            Run(Fly(counter, gain, new(from.X, from.Y), i * Pause));
    }

    IEnumerator Fly(ItemCounter counter, object gain, Vector2 from, float delay)
    {
        yield return Wait.Seconds(delay);
        var flying = piece.Copy(Transform);
        flying.Get<Image>()!.Sprite = counter.Indicator.icon.Sprite;
        var swing = new Vector2(Chance.Range(-90f, 90f), Chance.Range(30f, 110f));
        for (var way = 0f; way < 1; way += Time.Delta / FlightTime)
        {
            // The goal is read anew in each frame, so a piece still arrives when the counter
            // moves.
            var (goal, along) = (GUIManager.PositionConvert(counter.Indicator.target, CoordSpace.UISpaceLocal), Ease.QuadIn.At(way));
            // The sine is 0 at both ends, so the swing changes neither start nor goal. It is
            // widest at a quarter of the time, where the square root is 0.5.
            flying.Rect!.AnchoredPosition = Vector2.Lerp(from, new(goal.X, goal.Y), along) + swing * MathF.Sin(MathF.PI * MathF.Sqrt(way));
            flying.Transform.LocalScale = new(MathF.Min(1, way * 6) * (1.2f - 0.3f * along));
            yield return null;
        }
        flying.Destroy();
        counter.Indicator.AnimationStep(gain);
    }
}
