namespace Tervik.Town.SocialLife;

/// <summary>A friend who plays too.</summary>
public interface IFriend
{
    string Id { get; }
    string Name { get; }
    int Level { get; }
}
