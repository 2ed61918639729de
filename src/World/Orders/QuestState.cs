namespace Tervik.SDK.Quests;

public enum QuestState : byte
{
    /// <summary>In no book.</summary>
    None,
    /// <summary>For the holders of orders; the book doesn't use it.</summary>
    Pending,
    Active,
    /// <summary>Handed in or rejected.</summary>
    Complete,
}
