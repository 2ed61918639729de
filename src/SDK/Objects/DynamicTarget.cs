namespace Tervik.SDK.Objects;

/// <summary>Lets others find its object by a name for as long as it is enabled.</summary>
public sealed class DynamicTarget : Component
{
    static readonly Dictionary<string, List<DynamicTarget>> links = [];
    static readonly List<DynamicTarget> existing = [];

    /// <summary>The list it stands in; its name may change meanwhile.</summary>
    List<DynamicTarget>? namesakes;

    static DynamicTarget() => Statics.OnReset(() =>
    {
        links.Clear();
        existing.Clear();
        (OnEnabled, OnDisabled) = (null, null);
    });

    public static event Action<DynamicTarget>? OnEnabled;
    public static event Action<DynamicTarget>? OnDisabled;

    public event Action<DynamicTarget>? OnThisEnabled;
    public event Action<DynamicTarget>? OnThisDisabled;

    /// <summary>All enabled targets, in the order in which they came.</summary>
    public static IReadOnlyList<DynamicTarget> Existing => existing;

    /// <summary>The enabled targets of each name that was ever known.</summary>
    public static IReadOnlyDictionary<string, List<DynamicTarget>> Links => links;

    [Designer] public StringHashed Name { get; set; } = "testTarget";

    /// <summary>The enabled targets of a name, a list that goes on changing; null for a name that nobody ever had.</summary>
    public static IReadOnlyList<DynamicTarget>? Find(string _name) => links.GetValueOrDefault(_name);

    protected override void OnEnable()
    {
        existing.Add(this);
        namesakes = links.GetOrNew(Name.ToString());
        namesakes.Add(this);
        OnEnabled?.Invoke(this);
        OnThisEnabled?.Invoke(this);
    }

    protected override void OnDisable()
    {
        existing.Remove(this);
        namesakes?.Remove(this);
        OnDisabled?.Invoke(this);
        OnThisDisabled?.Invoke(this);
    }
}
