namespace Tervik.SDK.Entities;

/// <summary>Offers to show the player's friends a picture of some buildings.</summary>
[ComponentUpdate(UpdateEvent.Noone)]
public sealed class ComponentFBStories : ComponentController<ComponentFBStoriesSettings, ComponentFBStoriesData>
{
    /// <summary>Seconds for which other programs may read the picture.</summary>
    const float KeepTime = 20;

    /// <summary>The folder of the pictures, for categories without one.</summary>
    [Designer] string baseURL = "";

    /// <inheritdoc cref="baseURL"/>
    [Designer] Texture? defaultImage;

    static ComponentFBStories() => Statics.OnReset(() => (Current, FB, Instagram) = (null, true, true));

    public static ComponentFBStories? Current { get; private set; }

    /// <summary>On which networks, as the player said last.</summary>
    public static bool FB { get; set; } = true;

    /// <inheritdoc cref="FB"/>
    public static bool Instagram { get; set; } = true;

    /// <summary>Those of the building that is shared.</summary>
    public ComponentFBStoriesSettings? Settings { get; set; }

    public override string NameShort => "FBStories";
    public override string NameFull => "FBStories";
    public string BaseUrl => Settings is { baseURL: { Length: > 0 } own } ? own : baseURL;
    public Texture? DefaultImage => Settings?.defaultImage ?? defaultImage;

    public string GetURL(EntityBase entity) => $"{BaseUrl}/{Uri.EscapeDataString(entity.name)}.png";

    /// <summary>Fetches the picture of a building and shares it.</summary>
    public void ShareStories(EntityView view) => view.Run(DownloadAndShare(GetURL(view.Entity!)));

    public void ShareStories(Texture image)
    {
        if (ShareManager.SaveTexture("stories", image) is { } picture)
            Stories.Share(picture, true, false);
    }

    public override void OnInit()
    {
        Current = this;
        base.OnInit();
    }

    static IEnumerator DownloadAndShare(string address)
    {
        var download = Http.Get(address);
        yield return download;
        if (!download.Result.IsOk || PictureFile.Read(download.Result.Body) is not { } image)
        {
            Log.Error($"There is no picture at {address}: {download.Result.Error}");
            yield break;
        }
        if (ShareManager.SaveTexture($"{Clocks.DateTimeNow.Ticks}", image) is not { } picture)
            yield break;
        Stories.Share(picture, FB, Instagram);
        // The building may go before that.
        Delay.CallIn(() => File.Delete(picture), KeepTime);
    }
}
