/*
 * Completes on the first successful login that SocialManager.OnLogin reports between OnStart and
 * StopListening, while IsMet reads the login state itself and so needs no event.
 */
namespace Tervik.Town.Friends;

/// <summary>Asks the player to log in to the social network.</summary>
[StageName("Social/FacebookLogin")]
public sealed class QuestLogicFBConnect : QuestLogic
{
    public override bool IsMet() => SocialManager.socialLoggedIn;

    public override QuestActions.Objective GetObjectivesInfo() => new(this, "QuestFBConnect".Localize(), Icons.facebook.GetSprite(), IsMet());

    public override void Show() => GUIManager.OpenWindow<UISettingsInterface>();

    protected override void OnStart() => SocialManager.OnLogin += OnLogin;

    protected override void StopListening() => SocialManager.OnLogin -= OnLogin;

    void OnLogin(bool isSuccess)
    {
        // A failed login raises OnLogin too, with false.
        if (isSuccess)
            Complete();
    }
}
