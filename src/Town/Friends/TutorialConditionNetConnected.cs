/*
 * Completes as soon as one of three signs shows that the network answers: a login, the loading of
 * a player other than the current one, or a reply to a probe. Subscribe starts all three side by
 * side, and Unsubscribe ends them.
 */
namespace Tervik.Town.Friends;

/// <summary>Waits until the device reaches the network.</summary>
[StageName("Social/NetConnected")]
public sealed class TutorialConditionNetConnected : TutorialCondition
{
    const float Pause = 5;

    protected override void Subscribe()
    {
        SocialManager.OnLogin += OnLogin;
        Player.OnLoaded += OnLoaded;
        Run(CheckInternetConnection());
    }

    protected override void Unsubscribe()
    {
        SocialManager.OnLogin -= OnLogin;
        Player.OnLoaded -= OnLoaded;
        StopRoutines();
    }

    /// <summary>Any answer will do. Without a page to ask for, only what friends answer tells.</summary>
    IEnumerator CheckInternetConnection()
    {
        // An empty ProbeURL ends the routine at once and leaves the two events.
        while (ServerConfig.ProbeURL != "")
        {
            var answer = Http.Get(ServerConfig.ProbeURL);
            yield return answer.ToYield();
            // A 404 counts as well; a failed request is repeated after 5 seconds.
            if (answer is { IsCompletedSuccessfully: true, Result.Status: > 0 })
            {
                Complete();
                yield break;
            }
            yield return Wait.Seconds(Pause);
        }
    }

    void OnLogin(bool isLoggedIn) => CompleteIf(isLoggedIn);

    void OnLoaded(Player player, bool isSuccess) => CompleteIf(!player.IsCurrent());
}
