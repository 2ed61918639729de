namespace Tervik.Town.Lessons;

/// <summary>Waits until somebody's town is shown: the "Player"'s own, a "Friend"'s, that of a certain id, or any.</summary>
[StageName("Social/Profile Loaded")]
public sealed class TutorialConditionOnFriendLoaded : TutorialCondition
{
    [Designer] string FBID { get; set; } = "";

    protected override bool Holds() => IsMatching(Player.Active);

    protected override void Subscribe() => Player.OnLoadFinished += OnLoaded;

    protected override void Unsubscribe() => Player.OnLoadFinished -= OnLoaded;

    void OnLoaded(Player player, bool isSuccess) => CompleteIf(IsMatching(player));

    bool IsMatching(Player player) => player.Loaded && FBID switch
    {
        "" => true,
        "Player" => player.IsCurrent(),
        "Friend" => !player.IsCurrent(),
        _ => player.UserId == FBID,
    };
}
