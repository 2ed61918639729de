namespace Tervik.Town.HUD;

/// <summary>Lets everything that the player gains fly from where it came from to where it is counted.</summary>
public sealed class Gains : Component
{
    const int MostPieces = 6;
    const float FlightTime = 0.65f, Pause = 0.06f;

    /// <summary>The template of a flying piece.</summary>
    [Designer] SceneObject piece = null!;

    readonly List<ItemCounter> counters = [];

    protected override void OnWake() => GUIManager.Canvas!.SceneObject.GetAllInChildren(counters, withInactive: true);

    protected override void OnEnable() => PlayerItems.ItemUpdatedEventEndGlobal += Show;
    protected override void OnDisable() => PlayerItems.ItemUpdatedEventEndGlobal -= Show;

    void Show(Player player, int id, double count, SceneObject? source, DisplayType display, bool isFirst)
    {
        if (count <= 0 || !source.IsAlive() || display is DisplayType.DoNotShow or DisplayType.Hidden || counters.Find(one => one.ItemId == id) is not { } counter)
            return;
        var pieces = (int)Math.Min(count, MostPieces);
        for (var (i, left) = (0, count); i < pieces; i++)
        {
            var part = i == pieces - 1 ? left : Math.Floor(count / pieces);
            left -= part;
            counter.Await(part);
            Run(Fly(counter, part, GUIManager.PositionConvert(source, CoordSpace.UISpaceLocal), i * Pause));
        }
    }

    IEnumerator Fly(ItemCounter counter, double count, Vector3 from, float delay)
    {
        yield return Wait.Seconds(delay);
        var flying = piece.Copy(Transform);
        flying.Get<Image>()!.Sprite = Item.Get(counter.ItemId)!.Icon;
        var (start, swing) = (new Vector2(from.X, from.Y), new Vector2(Chance.Range(-90f, 90f), Chance.Range(30f, 110f)));
        for (var way = 0f; way < 1; way += Time.Delta / FlightTime)
        {
            var goal = GUIManager.PositionConvert(counter.Icon, CoordSpace.UISpaceLocal);
            var along = Ease.QuadIn.At(way);
            flying.Rect!.AnchoredPosition = Vector2.Lerp(start, new(goal.X, goal.Y), along) + swing * MathF.Sin(MathF.PI * MathF.Sqrt(way));
            flying.Transform.LocalScale = new(MathF.Min(1, way * 6) * (1.2f - 0.3f * along));
            yield return null;
        }
        flying.Destroy();
        AudioController.Play(counter.ItemId == Item.CoinID ? "coin" : "pop", 0.6f);
        counter.Arrive(count);
    }
}
