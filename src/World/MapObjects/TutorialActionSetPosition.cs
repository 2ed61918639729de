namespace Tervik.World.MapObjects;

/// <summary>Puts the targets somewhere else.</summary>
[StageName("Entities/SetPosition")]
public sealed class TutorialActionSetPosition : TutorialActionAtOnce
{
    /// <summary>Whether the first of several stays where it is and the others stand at this distance from it.</summary>
    [Designer] bool FirstEntityAsRoot { get; set; }
    [Designer] Vector3 Position { get; set; }

    /// <summary>The size of the space in which each finds a place of its own.</summary>
    [Designer] Vector3 RandomOffset { get; set; }

    protected override void Act()
    {
        var hasRoot = FirstEntityAsRoot && Targets.Count > 1;
        var center = hasRoot ? Targets[0].ViewObjectWorldPosition + Position : Position;
        foreach (var target in Targets.Skip(hasRoot ? 1 : 0))
        {
            target.ViewObjectWorldPosition = center + RandomOffset.RandomXYZ(-0.5f, 0.5f);
            target.GetData<ComponentMapObjectData>()?.mapObject.OrNull()?.ApplyToMap();
        }
    }
}
