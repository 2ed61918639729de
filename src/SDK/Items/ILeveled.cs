namespace Tervik.SDK.Items;

/// <summary>Something that opens at a level of the player.</summary>
public interface ILeveled
{
    int Level { get; }
}
