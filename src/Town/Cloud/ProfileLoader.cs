using System.Globalization;

namespace Tervik.Town.Cloud;

/// <summary>Offers the town that the player left on the profile server when he logs in on another device.</summary>
public sealed class ProfileLoader() : ProfileOffer("cloud_title")
{
    /// <summary>What the server tells of a town, with its clock already turned into this device's.</summary>
    public sealed record CloudInfo(int Level, DateTime SaveTime);

    [Designer] StringLocale LoadMessage = "cloud_offer";
    [Designer] StringLocale LoadConfirm = "cloud_look";
    [Designer] StringLocale LoadRefuse = "cancel";
    [Designer] StringLocale LoadFailedMessage = "cloud_failed";
    [Designer] StringLocale LoadFailedOK = "ok";

    static ProfileLoader() => Statics.OnReset(() => Instance = null);

    public static ProfileLoader? Instance { get; private set; }

    /// <summary>The player has tried to log in to his network.</summary>
    public void ReturnProfileInfo(bool loggedIn)
    {
        if (!loggedIn)
            return;
        ProfileUploader.Hold(Player.Current.UserId);
        AskIfHeld();
    }

    /// <summary>Lets the player choose between this device's town and the one online, if he still has to.</summary>
    public void AskIfHeld()
    {
        if (!ProfilePreview.IsOn && ProfileUploader.IsHeld(Player.Current.UserId))
            CheckUploadedProfile(CheckProfileTime);
    }

    /// <summary>Asks the server for the player's town. Calls back with null when it has none or can't be understood, and not at all without an answer. During a visit it waits until the player is home.</summary>
    public Routine CheckUploadedProfile(Action<CloudInfo?> onComplete) => Run(Ask(onComplete));

    /// <summary>Offers a town that may be ahead of this device's. Only then the player has a choice, and until he has made it nothing is uploaded.</summary>
    public void CheckProfileTime(CloudInfo? info)
    {
        var player = Player.Current;
        var id = player.UserId;
        // An answer may come so late that the player is looking at the town already. Only he decides then.
        if (info == null || ProfilePreview.IsOn)
            return;
        if (ProfileUploader.IsOwn(id, info.SaveTime) || !player.IsNewProfile && info.SaveTime <= player.LastSave && info.Level <= player.level)
        {
            ProfileUploader.Release(id);
            return;
        }
        var question = LoadMessage.Get($"{info.Level}", info.SaveTime.ToString("g", CultureInfo.CurrentCulture));
        Messages.ShowDialog(DialogTitle!, answer =>
        {
            if (answer == 0)
                Preview(id, info.Level);
            else if (answer == 1)
                ProfileUploader.Release(id);
        }, question, LoadConfirm!, LoadRefuse!);
    }

    protected override void OnWake()
    {
        Instance = this;
        Player.OnLoadFinished += AskAgain;
    }

    protected override void OnDestroy() => Player.OnLoadFinished -= AskAgain;

    /// <summary>Goes on where an earlier run was left without an answer.</summary>
    void AskAgain(Player player, bool isFirst)
    {
        if (isFirst && player.IsCurrent() && player.Loaded)
            AskIfHeld();
    }

    void Preview(string id, int level)
    {
        if (!ProfilePreview.IsAtHome)
        {
            AskIfHeld();
            return;
        }
        var preview = MakePreview("ProfileLoadedPreview", LoadFailedMessage, _ =>
        {
            ProfileUploader.Release(id);
            // He may have logged in with another account meanwhile.
            AskIfHeld();
        });
        (preview.FailureButtons, preview.LeastLevel, preview.Owner) = ([LoadFailedOK!], level, id);
        preview.Begin(() => PlayerNetworkUtilities.LoadWebProfile(Player.Current, id, loadDefaultOnError: false));
    }

    static IEnumerator Ask(Action<CloudInfo?> onComplete)
    {
        var id = Player.Current.UserId;
        var asking = ServerDataTransfer.Ask(ServerModeName.CLOUD, id);
        yield return asking;
        // Read at once, since it holds the server's present time.
        var info = asking.Result.IsOk ? Read(asking.Result.Body) : null;
        if (info == null && asking.Result.Status != 0)
        {
            // A server in trouble says all sorts of things. Only when it is asked for the town itself it has a word for "none".
            var fetching = ServerDataTransfer.ProfileGet(id, allowFail: true);
            yield return fetching;
            if (fetching.Result is { Count: 0 })
                ProfileUploader.Release(id);
        }
        yield return Wait.Until(static () => ProfilePreview.IsAtHome);
        // An answer about one account says nothing of the next.
        if (asking.Result.Status != 0 && Player.Current.UserId == id)
            onComplete(info);
    }

    /// <summary>The server's time, that of the save, both in seconds since 1970, and the level.</summary>
    static CloudInfo? Read(byte[] answer)
    {
        const int Longest = 200;
        if (answer.Length > Longest || System.Text.Encoding.UTF8.GetString(answer).Split(':') is not [var now, var saved, var level, ..]
            || !TryRead(now, out var serverTime) || !TryRead(saved, out var saveTime) || !int.TryParse(level, CultureInfo.InvariantCulture, out var reached))
            return null;
        return new(reached, saveTime + (Time.LocalNow - serverTime));
    }

    static bool TryRead(string seconds, out DateTime time)
    {
        // Years that no clock shows would leave no room for the difference between two.
        var isTime = long.TryParse(seconds, CultureInfo.InvariantCulture, out var passed) && passed is >= 0 and < 100_000_000_000;
        time = isTime ? DateTime.UnixEpoch.AddSeconds(passed) : default;
        return isTime;
    }
}
