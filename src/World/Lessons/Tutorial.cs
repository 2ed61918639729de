namespace Tervik.SDK.Tutorial;

/// <summary>A script that stands in the town by itself. It may start when the player's game has loaded, and is counted each time it plays.</summary>
public sealed class Tutorial : TutorialBase
{
    public enum AutoStartType
    {
        /// <summary>Only other code starts it.</summary>
        None,
        /// <summary>After every load.</summary>
        EveryTime,
        /// <summary>After a load, until it has played once.</summary>
        Once,
    }

    static Tutorial() => Statics.OnReset(() =>
    {
        Existing.Clear();
        (OnGlobalTutorialBegin, OnGlobalTutorialEnd) = (null, null);
    });

    /// <summary>All that are switched on.</summary>
    public static List<Tutorial> Existing { get; } = [];

    /// <summary>Told with the key.</summary>
    public static event Action<string>? OnGlobalTutorialBegin;

    /// <inheritdoc cref="OnGlobalTutorialBegin"/>
    public static event Action<string>? OnGlobalTutorialEnd;

    /// <summary>Under which its plays are counted; without one they are not saved.</summary>
    [Designer] public string SavegameKey { get; set; } = "";
    [Designer] public AutoStartType AutoStart { get; set; }

    /// <summary>While it is weak, the play doesn't count.</summary>
    public override bool IsWeak
    {
        set
        {
            if (value != IsWeak && Tutorials.IsPlaying(this))
                Tutorials.PlayeCountSet(this, Tutorials.PlayCount(this) + (value ? -1 : 1));
            base.IsWeak = value;
        }
    }

    public override bool IsPlaying() => base.IsPlaying() || Tutorials.IsPlaying(this);

    /// <summary>Starts now if it would after a load.</summary>
    public void TryBegin()
    {
        if (!IsPlaying())
            OnLoad(Player.Current, false);
    }

    public void OnLoad(Player player, bool isFirstLoad)
    {
        if (Player.IsCurrent(player) && (AutoStart == AutoStartType.EveryTime || AutoStart == AutoStartType.Once && Tutorials.PlayCount(this) == 0))
            Begin();
    }

    protected override void OnBegin()
    {
        OnGlobalTutorialBegin.Execute(SavegameKey);
        Tutorials.Begin(this);
        base.OnBegin();
    }

    protected override void OnStop()
    {
        OnGlobalTutorialEnd.Execute(SavegameKey);
        Tutorials.Stop(this);
        base.OnStop();
    }

    protected override void OnEnable()
    {
        Player.OnAfterLoaded += OnLoad;
        Existing.Add(this);
        base.OnEnable();
    }

    protected override void OnDisable()
    {
        Player.OnAfterLoaded -= OnLoad;
        Existing.Remove(this);
    }

    /// <summary>What is gone holds back no save.</summary>
    protected override void OnDestroy()
    {
        Tutorials.ActiveTutorials.Remove(this);
        base.OnDestroy();
    }
}
