namespace Tervik.Town.Meadow;

/// <summary>Answers a tap on its thing in the meadow.</summary>
public interface ITappable
{
    void Tap();
}
