namespace Tervik.Town.Construction;

/// <summary>Covers a building with a tent of a fitting size while it is built or repaired.</summary>
public sealed class TentViewController : Component, IChecked
{
    /// <summary>What stands in a tent.</summary>
    public interface ITent
    {
        event Action<bool>? OnConfirm;

        /// <summary>The tent is to open.</summary>
        event Action? OnFinalClick;

        /// <summary>The tent is open: the building takes its place, and leaves the tent's view in the scene.</summary>
        void Build();
    }

    const float RestTime = 1;

    /// <summary>The smallest first.</summary>
    [Designer] List<TentPrefabController> tentPrefabs = [];

    [Designer] Transform? container;

    bool buildComplete;
    TentPrefabController? currentPrefab;
    TentPrefabController? currentPrefabClone;
    ITent? owner;
    bool isComplete;
    Vector3 size = Vector3.One;

    /// <summary>Whether the work is done.</summary>
    public bool IsComplete
    {
        get => isComplete;
        set
        {
            currentPrefabClone.OrNull()?.IsComplete(value);
            isComplete = value;
        }
    }

    /// <summary>What it has to cover, in whole cells, and the height.</summary>
    public Vector3 Size
    {
        get => size;
        set
        {
            size = TentPrefabController.ToCells(value);
            Resize();
        }
    }

    /// <summary>Puts up the first tent that isn't too short on both sides, or else the smallest.</summary>
    public void Resize()
    {
        if (container == null || tentPrefabs.Count == 0)
            return;
        var usual = tentPrefabs[0];
        currentPrefab = tentPrefabs.Find(tent => size.X <= tent.Size.X || size.Z <= tent.Size.Z) ?? usual;
        if (currentPrefab != usual || !currentPrefabClone.IsAlive())
        {
            Clean();
            var tent = currentPrefab.SceneObject.Copy(container);
            tent.IsOn = true;
            currentPrefabClone = tent.Get<TentPrefabController>()!;
        }
        currentPrefabClone.Init(this, size);
        currentPrefabClone.IsComplete(isComplete);
    }

    public void Clean()
    {
        for (var i = container!.Children.Count - 1; i >= 0; i--)
            container.Children[i].SceneObject.DestroyNow();
    }

    /// <summary>Opens the tent, once.</summary>
    public void AnimateOpen()
    {
        if (buildComplete)
            return;
        buildComplete = true;
        if (currentPrefabClone.IsAlive())
            currentPrefabClone.IsFinished();
        else
            Build();
    }

    /// <summary>Lets the building out. What is left of the tent goes a little later.</summary>
    public void Build()
    {
        if (!this.IsAlive())
            return;
        owner?.Build();
        Delay.CallIn(SceneObject.Destroy, RestTime);
    }

    protected override void OnEnable()
    {
        Resize();
        owner = Get<EntityView>()?.Entity as ITent;
        owner?.OnFinalClick += AnimateOpen;
    }

    protected override void OnDisable() => owner?.OnFinalClick -= AnimateOpen;

    IEnumerable<string> IChecked.FindMistakes()
    {
        if (!EntityDatabase.Instance.GetByBehaviour<EntityBuilder>().Any())
            yield return "nothing can be built until a definition has the behaviour \"EntityBuilder\"";
    }
}
