/*
 * Keeps the end of a job as a point in time instead of counting down, so the time left and whether
 * it is done are worked out from Clocks.time whenever somebody asks.
 */
namespace Tervik.SDK.Entities;

/// <summary>Work that ends at a time of the game's clock, perhaps with a product.</summary>
public sealed class EntityJob : EntityProduction
{
    Moment end;

    /// <summary>A plain timer.</summary>
    public EntityJob(long endingTime, int length) => (this.endingTime, Length) = (endingTime, length);

    public EntityJob(ItemCraftData recipe, long endingTime) : base(recipe) => (this.endingTime, Length) = (endingTime, recipe.Time);

    public EntityJob(int id, double count, long endingTime, int length) : this(endingTime, length) => (ID, Count) = (id, count);

    public EntityJob(JsonObject data) => Deserialize(data);

    /// <summary>
    /// ComponentJobQueueData lowers this to hurry a job. Length stays as it was: a job of 60
    /// seconds hurried by 20 still has a Length of 60.
    /// </summary>
    public long endingTime { get => end; set => end = value; }

    /// <summary>In seconds.</summary>
    public int Length { get; private set; }

    /// <summary>Seconds left.</summary>
    public int Timer => (int)Math.Clamp(endingTime - Clocks.time, 0, int.MaxValue);

    public bool IsDone() => Clocks.time >= endingTime;

    public bool CheckJobDone() => IsDone();

    public override JsonObject Serialize()
    {
        var data = base.Serialize();
        (data["t"], data["l"]) = (endingTime, Length);
        return data;
    }

    /// <summary>
    /// Without "t" the end falls back to the present time, and without "l" Length becomes -1.
    /// </summary>
    public override void Deserialize(JsonObject data)
    {
        base.Deserialize(data);
        (end, Length) = (Moment.Saved(data.Get("t", Clocks.time)), data.Get("l", -1));
    }
}
