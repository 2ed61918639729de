/*
 * Offers to share a building when its view appears, once loading is over and the player is logged
 * in. The first view enabled starts a single timer for all instances through the static flags;
 * until it fires, ShareStories returns silently. Confirming the dialog passes this building's
 * settings to the owner component, which shares the picture.
 */
namespace Tervik.SDK.Entities;

/// <summary>Whether a building is worth a story.</summary>
public sealed class ComponentFBStoriesData : ComponentData<ComponentFBStories, ComponentFBStoriesSettings>
{
    /// <summary>While the town appears, everything in it is new. Nothing is offered for so many seconds.</summary>
    const float LoadingTime = 3;

    static bool startLoading, wasLoaded;

    [Designer] bool shareStories;

    static ComponentFBStoriesData() => Statics.OnReset(() => (startLoading, wasLoaded) = (false, false));

    public static void SetLoadedFlag() => wasLoaded = true;

    public override void OnViewEnable(EntityView view)
    {
        base.OnViewEnable(view);
        if (!startLoading)
        {
            startLoading = true;
            Delay.CallIn(SetLoadedFlag, LoadingTime);
        }
        // Besides the designer flag, the current player's entities must include one of this name.
        if (shareStories && PlayerEntities.Current.GetEntity(Entity.EntityData.Name) != null)
            ShareStories(view);
    }

    public void ShareStories(EntityView view)
    {
        if (!wasLoaded || !FriendsNetwork.IsLoggedIn)
            return;
        UIDialog.Show(
            Language.Get("share_title"),
            new UIDialog.SocialCheckBoxes(ComponentFBStories.FB, ComponentFBStories.Instagram, Language.Get("share_description")),
            new UIDialog.ButtonDefault("share_stories".CapitalLocalize(), () => Confirm(view)),
            new UIDialog.ButtonRed("cancel".CapitalLocalize()));
    }

    void Confirm(EntityView view)
    {
        var sharing = Owner;
        // Has to come before the checks below, because BaseUrl and DefaultImage prefer these
        // settings to the owner's own values.
        sharing.Settings = Settings;
        // A folder wins over a default image; with neither, confirming does nothing.
        if (sharing.BaseUrl != "")
            sharing.ShareStories(view);
        else if (sharing.DefaultImage is { } image)
            sharing.ShareStories(image);
    }
}
