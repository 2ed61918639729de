namespace Tervik.SDK.Quests;

/// <summary>How much of a reward windows show.</summary>
public enum QuestRewardVisibility : byte { None, Normal, Hidden, Mystery }
