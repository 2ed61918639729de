namespace Tervik.World.Advertising;

/// <summary>A place for advertisements, and who fills it.</summary>
public sealed class AdPlacementData
{
    /// <summary>The class of the source.</summary>
    [Designer] public TypeSerialized? wrapperType { get; private set; }

    /// <summary>The key of the service behind it.</summary>
    [Designer] public string companyID { get; private set; } = "";
    [Designer] public string placementID { get; private set; } = "";

    /// <summary>What a thousand shows are expected to bring. The best source goes first.</summary>
    [Designer] public float expectedCPM { get; private set; } = 1;
}
