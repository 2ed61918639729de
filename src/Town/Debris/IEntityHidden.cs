namespace Tervik.Town.Debris;

/// <summary>An entity that a story can keep out of sight.</summary>
public interface IEntityHidden
{
    bool IsForcedHidden { get; set; }
}
