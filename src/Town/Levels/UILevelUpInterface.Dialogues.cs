namespace Tervik.Town.Levels;

partial class UILevelUpInterface
{
    /// <summary>Who congratulates, and with which words.</summary>
    public class CharacterDialogue
    {
        [Designer] public EntityData? Prefab { get; private set; }
        [Designer] public StringLocale Dialogue { get; private set; } = new();
    }

    /// <summary>The same for a single level.</summary>
    public sealed class LeveledCharacterDialogue : CharacterDialogue
    {
        [Designer] public int Level { get; private set; } = 1;
    }
}
