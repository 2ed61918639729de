namespace Tervik.World.Quests;

/// <summary>Every quest of the game.</summary>
public sealed class QuestDatabase : Database<QuestDatabase, QuestData>;
