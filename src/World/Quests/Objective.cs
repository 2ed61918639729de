namespace Tervik.World.Quests;

/// <summary>What exactly an objective asks for from some level on. Derived classes add the goal and the progress.</summary>
public abstract class Objective : ISerializable<JsonObject?>
{
    /// <summary>The player's level from which this goal replaces the easier ones.</summary>
    [Designer] public int Level { get; set; } = 1;

    /// <summary>The goal was chosen for a quest.</summary>
    public virtual void OnGenerate() { }

    public virtual JsonObject? Serialize() => new() { ["l"] = Level };

    public virtual void Deserialize(JsonObject? data) => Level = data.Get("l", 0);
}
