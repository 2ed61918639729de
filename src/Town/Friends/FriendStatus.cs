namespace Tervik.Town.Friends;

/// <summary>Whether a friend's town can be visited.</summary>
public enum FriendStatus { Unavailable, WaitingForResponse, Available }
