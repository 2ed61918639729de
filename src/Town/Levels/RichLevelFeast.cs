namespace Tervik.Town.Levels;

/// <summary>One of the levels that give the most.</summary>
sealed class RichLevelFeast : Showcase
{
    public override void Open() => UILevelUpInterface.Show(20);
}
