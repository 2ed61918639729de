namespace Tervik.World.Advertising;

/// <summary>Base of every source of advertisements. It says what it has and shows it when told, but never decides whether to.</summary>
public abstract class AdBase : Component
{
    /// <summary>Stands for whoever has nothing to show.</summary>
    protected internal const string UnknownNetwork = "Unknown";

    /// <summary>The part of its rank that a source keeps, however often it has shown something.</summary>
    const float LastingShare = 0.7f;

    /// <summary>Raised after a load, with whether it brought something.</summary>
    public Action<bool>? Loaded { get; set; }

    public AdPlacementData data { get; private set; } = null!;

    /// <summary>The time of the game clock at which something last failed; 0 after a show.</summary>
    public long lastRequest { get; set; } = -1;

    /// <summary>Shows of this day.</summary>
    public int showCount
    {
        get;
        set
        {
            field = value;
            ShowSequencer = data.expectedCPM * (LastingShare + (1 - LastingShare) * MathF.Pow(0.5f, value));
        }
    }

    /// <summary>Its rank among all sources.</summary>
    public float ShowSequencer { get; private set; }

    public virtual string ProviderName => "Abstract";
    public abstract string ProviderNameShort { get; }
    public abstract bool IsReady { get; }
    public virtual bool IsLoading => false;

    /// <summary>Asks for an advertisement.</summary>
    public abstract void LoadAd(float maxDelay);

    public void Show()
    {
        if (!IsReady)
        {
            Fail();
            return;
        }
        showCount++;
        Display();
    }

    public void Init(AdPlacementData placement)
    {
        data = placement;
        showCount = 0;
        Init();
    }

    public void EnqueueLoad() => AdLoadingQueue.Enqueue(this);

    protected abstract void Init();
    protected abstract void Display();

    /// <summary>It was told to show something and has nothing.</summary>
    protected virtual void Fail() { }
}
