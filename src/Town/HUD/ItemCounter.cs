namespace Tervik.Town.HUD;

/// <summary>Shows how many of an item the player has. What flies to it counts when it arrives.</summary>
public sealed class ItemCounter : Component
{
    const float RunTime = 0.5f;

    [Designer] ItemData item = null!;
    [Designer] Text value = null!;
    [Designer] Image icon = null!;

    double shown;
    double onTheWay;
    Routine? running;

    public int ItemId => item.ID;
    public Transform Icon => icon.Transform;

    /// <summary>Keeps something back until <see cref="Arrive"/>.</summary>
    public void Await(double count) => onTheWay += count;

    public void Arrive(double count)
    {
        onTheWay -= count;
        Refresh();
        PopOnEnable.DoScaling(icon.Transform, 0.25f, [new(1.25f, 1.1f), new(0.95f, 1.05f), new(1, 1)]);
    }

    protected override void OnEnable()
    {
        icon.Sprite = item.Icon;
        Player.OnAfterLoaded += OnLoaded;
        PlayerItems.OnGlobalItemsUpdate += OnChanged;
        Write(shown = Goal);
    }

    protected override void OnDisable()
    {
        Player.OnAfterLoaded -= OnLoaded;
        PlayerItems.OnGlobalItemsUpdate -= OnChanged;
    }

    double Goal => (PlayerItems.Current?.ItemCount(item.ID) ?? 0) - onTheWay;

    void OnLoaded(Player player, bool isFirst) => Write(shown = Goal);

    void OnChanged(int id, double count, SceneObject? source)
    {
        if (id == item.ID)
            Refresh();
    }

    void Refresh()
    {
        running?.Stop();
        running = Run(RunToGoal());
    }

    IEnumerator RunToGoal()
    {
        // What is shown as a gain announces itself within the same frame.
        yield return null;
        var from = shown;
        for (var way = 0f; way < 1; way += Time.Delta / RunTime)
        {
            Write(shown = Math.Round(from + (Goal - from) * Ease.QuadOut.At(way)));
            yield return null;
        }
        Write(shown = Goal);
    }

    void Write(double count) => value.Value = count.ToStringShortened();
}
