namespace Tervik.SDK.Players;

/// <summary>Changes that bring a saved game up to a version.</summary>
public class VCPackBase
{
    [Designer] public GameVersion UpdateTo { get; set; }
}
