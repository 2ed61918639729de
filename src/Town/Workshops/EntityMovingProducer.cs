/*
 * Counts the charges that a meal fills and each job uses up. StartJob spends a charge if there is
 * one; otherwise it takes the components or has them paid for, and both ways end in Feed. Once
 * drops are claimed, GoOn starts the next job while charges remain. The count is saved with the
 * entity.
 */
namespace Tervik.SDK.Entities;

/// <summary>A producer that moves about the town. One meal is enough for many jobs, which begin as soon as the last product is collected.</summary>
public class EntityMovingProducer : EntityProducer
{
    /// <summary>Seconds from a meal to the first product.</summary>
    const int FirstJobTime = 3;

    int charges;

    [Designer(Min = 1)] int chargesMax = 20;

    /// <summary>The number of charges changed.</summary>
    public event Action? OnUpdate;

    /// <summary>It was fed.</summary>
    public override event Action? OnStartJob;

    /// <summary>How many jobs the last meal is still good for.</summary>
    public int Charges
    {
        get => charges;
        set
        {
            charges = value;
            OnUpdate?.Invoke();
        }
    }

    public int ChargesMax { get; private set; }

    /// <summary>What it wants to eat.</summary>
    public Item? Request { get; private set; }

    public override IEnumerable<string> FindMistakes(EntityData definition) =>
        definition.GetData<ComponentJobQueueData>() is { RecipeList.Count: > 0 } ? [] : ["it makes nothing without a \"recipeList\""];

    /// <summary>
    /// With 0 charges the last job may still run or its product lie there, so hunger waits for both
    /// to be over.
    /// </summary>
    public bool IsHungry => charges <= 0 && !IsReady() && !IsWorking();

    public override void Start()
    {
        base.Start();
        if (charges != 0)
            StartJob();
        Map.FocusOnTap = IsHungry;
    }

    public override void OnBuild()
    {
        if (ViewObjectCreate() is { } view)
            GameCamera.Instance.Follow(view.Transform, false);
    }

    public override bool StartJob(ItemCraftData? recipe)
    {
        if (!IsIdle())
            return false;
        if (recipe == null)
        {
            Log.Error($"Recipe not found for {name}");
            return false;
        }
        // With 20 charges, Feed's own job leaves 19, so one meal covers 20 jobs.
        if (charges != 0)
        {
            jobs.AddJob(recipe);
            Charges--;
            return true;
        }
        if (RemoveComponents(recipe))
        {
            AudioController.Play("exp", 1);
            Feed(recipe);
            return true;
        }
        // False, since nothing has started yet: the job begins only when the payment calls
        // AddPaidJob.
        Payment.Pay(recipe.Components, () => AddPaidJob(recipe), null, ViewGameObject);
        return false;
    }

    public override void AddPaidJob(ItemCraftData recipe)
    {
        // A job may have begun before the payment came through; the components then go back
        // instead of feeding it again.
        if (IsWorking())
        {
            GiveBack(recipe);
            return;
        }
        Feed(recipe);
        AudioController.Play("exp", 1);
    }

    /// <summary>
    /// Only a component of the first recipe is accepted as food.
    /// </summary>
    public override bool StartJob(ItemData? item) =>
        jobs.RecipeList.FirstOrDefault() is { } recipe && recipe.Components.Exists(food => food.id == item?.ID) && StartJob();

    public override JsonObject? Serialize()
    {
        var data = base.Serialize();
        data?["c"] = charges;
        return data;
    }

    public override void Deserialize(JsonObject? data)
    {
        base.Deserialize(data);
        // A save without "c" counts as fed with one job taken, 19 of 20. ChargesMax is set in
        // Init, which must therefore have run before.
        Charges = data.Get("c", ChargesMax - 1);
    }

    protected override void Init()
    {
        base.Init();
        Map.OnSelectFirst += _ => Player.IsCurrent() && TryCollect(null);
        (Map.IsDynamic, Map.FocusOnTap, Map.IsDraggable) = (true, false, false);
        jobs.OnDropsClaimed += _ => GoOn();
        ChargesMax = chargesMax;
        Request = jobs.RecipeList.FirstOrDefault()?.Components.FirstOrDefault();
    }

    void Feed(ItemCraftData recipe)
    {
        Charges = ChargesMax;
        // The charges must be filled before this call: at 0, StartJob would ask for the components
        // again.
        StartJob(recipe);
        // Only the first job after a meal is cut to 3 seconds; later ones keep their own time.
        jobs.GetCurrentJob()?.endingTime = Clocks.time + FirstJobTime;
        OnStartJob?.Invoke();
    }

    void GoOn()
    {
        if (charges > 0)
            StartJob();
    }
}
