namespace Tervik.Town.Fair;

/// <summary>A short firework over everything, for when the trader arrives.</summary>
public sealed class FestivalFireworks : Component
{
    /// <summary>Nobody celebrates while the town still appears.</summary>
    const float Calm = 5;
    const float Pause = 0.2f, Duration = 5;

    [Designer] Template[] fireworkPrefab = [];
    [Designer] int fireworkCount = 7;

    /// <summary>Those of the last show, which are used again.</summary>
    readonly List<SceneObject> fireworks = [];

    static FestivalFireworks() => Statics.OnReset(() => Instance = null);

    public static FestivalFireworks? Instance { get; private set; }

    /// <summary>Where the last rocket went off.</summary>
    public Vector2 fireworkTransform { get; private set; }

    public static void Play()
    {
        Instance = Instance.OrNull() ?? GUIManager.Instance.OrNull()?.GetInChildren<FestivalFireworks>(withInactive: true);
        if (Instance == null)
            Log.Error("Fireworks is null");
        else
            Instance.Open();
    }

    public void Open()
    {
        if (!TryOpen())
            return;
        SceneObject.IsOn = true;
        StopRoutines();
        Run(Show());
    }

    /// <summary>Whether the town has been there for long enough.</summary>
    public bool TryOpen() => Clocks.timeSienceStartup >= Calm;

    public void Close() => SceneObject.IsOn = false;

    public Vector2 NewFireworkTransform() => fireworkTransform = new(Chance.Range(-450, 450), Chance.Range(-250, 250));

    protected override void OnWake() => Instance = this;

    IEnumerator Show()
    {
        var pause = Wait.Seconds(Pause);
        for (var i = 0; i < fireworkCount; i++)
        {
            if (i == fireworks.Count)
                fireworks.Add(Chance.Pick(fireworkPrefab).Root.Copy(Transform));
            fireworks[i].IsOn = false;
            fireworks[i].Transform.LocalPosition = new(NewFireworkTransform(), 0);
            fireworks[i].IsOn = true;
            yield return pause;
        }
        yield return Wait.Seconds(Duration);
        foreach (var firework in fireworks)
        {
            firework.IsOn = false;
            yield return null;
        }
        Close();
    }
}
