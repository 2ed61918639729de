namespace Tervik.Town.Finds;

/// <summary>Something small on the map that waits for a tap: it pops in, and out again when it is taken.</summary>
public abstract class ClickerObjectBase : Component
{
    public const string PoolName = "clickers";

    const float AppearTime = 0.3f, CollectTime = 0.5f, RemoveTime = 1;

    [Designer] BoxCollider? cldr;
    Vector3 initialScale = Vector3.One;
    bool isClickable = true;

    public bool IsClickable
    {
        get => isClickable;
        set
        {
            isClickable = value;
            cldr?.IsEnabled = value;
        }
    }

    public void PlayPuff() => Effects.Play(Transform.Position, "Puff");

    public virtual void Init() => OnInit();

    public void MakeItClickableAgain() => IsClickable = true;

    /// <summary>Goes back into its pool, or for good when it has none.</summary>
    public void Despawn() => Pool.Despawn(SceneObject);

    protected override void OnWake()
    {
        SceneObject.Layer = LayersManager.clickerLayer;
        initialScale = Transform.LocalScale;
        cldr ??= GetInChildren<BoxCollider>(withInactive: true);
        IsClickable = isClickable;
    }

    protected virtual void OnInit()
    {
        IsClickable = false;
        TweenScaleMulti.Begin(SceneObject, AppearTime, initialScale, new(0.1f), new(1.1f), Vector3.One);
        this.CallTimeout(MakeItClickableAgain, AppearTime);
    }

    protected virtual void OnCollected() => Vanish(CollectTime, RemoveTime, Vector3.One, new(1.2f, 0.9f, 1.2f), new(1.15f, 0.95f, 1.15f), new(1.1f), Vector3.One, Vector3.Zero);

    /// <param name="stages">Times its present size. A mirrored object stays mirrored.</param>
    protected void Vanish(float duration, float removeTime, params Vector3[] stages)
    {
        IsClickable = false;
        TweenScaleMulti.Begin(SceneObject, duration, Transform.LocalScale, stages);
        this.CallTimeout(PlayPuff, duration);
        this.CallTimeout(Despawn, removeTime);
    }
}
