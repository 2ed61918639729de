using System.Text;

namespace Tervik.Town.Cloud;

/// <summary>Moves the town to the game's next build, which has another name and its own storage: this build leaves it in a shared folder, that one finds it there.</summary>
public sealed class ProfileTransfer() : ProfileOffer("transfer_title")
{
    const string FileName = "{0}_transfer.temp";

    /// <summary>No town takes more letters.</summary>
    const int LongestTown = 32 << 20;

    [Designer] StringLocale TransferSaveMessage = "transfer_offer";
    [Designer] StringLocale TransferConfirm = "transfer_go";
    [Designer] StringLocale TransferLoadMessage = "transfer_found";
    [Designer] StringLocale TransferLoadConfirm = "transfer_load";
    [Designer] StringLocale TransferLoadDelete = "transfer_delete";
    [Designer] StringLocale PreviewModeFailMessage = "transfer_failed";

    static string Password => PlayerProfile.GetPassword(Player.Sole);

    public void CheckTransfer(Player player, bool isFirstLoad)
    {
        if (player.IsCurrent() && isFirstLoad)
            Run(Check());
    }

    /// <summary>Shows a town that another build has left. Tells whether it was kept, when the player has decided or it can't be shown.</summary>
    public void DoLoad(string profileData, Action<bool> onFinished)
    {
        var preview = MakePreview("ProfileTransferPreview", PreviewModeFailMessage, onFinished);
        (preview.IsQueued, preview.Failed) = (true, () => onFinished(false));
        preview.Begin(() => Player.Current.StartCoroutine<bool>(Load(profileData)));
    }

    protected override void OnWake() => Player.OnAfterLoaded += CheckTransfer;

    protected override void OnDestroy() => Player.OnAfterLoaded -= CheckTransfer;

    IEnumerator Check()
    {
        var file = NativeTools.GetExternalSavePath(string.Format(FileName, CurrentBundle.identifier));
        if (NativeTools.HaveFile(file))
        {
            var reading = Task.Run(() => new FileInfo(file).Length <= LongestTown ? File.ReadAllText(file) : "");
            yield return reading;
            if (reading.IsFaulted && NativeTools.HaveReadPermission())
            {
                Log.Warning($"The town that another build left can't be read: {reading.Exception.InnerException!.Message}");
                yield break;
            }
            if (reading.IsFaulted)
                NativeTools.RequestReadPermissions();
            else if (reading.Result != "")
            {
                Delay.Call(() => Offer(file, reading.Result));
                yield break;
            }
        }
        yield return AskForSuccessor();
    }

    void Offer(string file, string profileData) =>
        Messages.ShowDialogQueued(DialogTitle!, answer =>
        {
            if (answer == 0)
                DoLoad(profileData, isKept =>
                {
                    if (isKept)
                        File.Delete(file);
                });
            else if (answer == 1)
                File.Delete(file);
        }, TransferLoadMessage!, TransferLoadConfirm!, TransferLoadDelete!);

    IEnumerator AskForSuccessor()
    {
        if (ServerConfig.ContentURL == "")
            yield break;
        var asking = Http.Get($"{ServerConfig.ContentURL}ANDROID/{CurrentBundle.identifier}/transfer.json");
        yield return asking;
        if (asking.Result.IsOk && JSONHelper.Parse(asking.Result.Text) is JsonObject news && Files.IsPlainName(news.Get<string>("to")))
            Delay.Call(() => OfferSuccessor(news));
    }

    void OfferSuccessor(JsonObject news) =>
        Messages.ShowDialogQueued(DialogTitle!, answer =>
        {
            if (answer != 0)
                return;
            if (NativeTools.HaveWritePermission())
            {
                Run(Leave(news));
                return;
            }
            NativeTools.RequestWritePermissions();
            Delay.CallIn(() => OfferSuccessor(news), 0.1f);
        }, TransferSaveMessage!, TransferConfirm!);

    static IEnumerator Leave(JsonObject news)
    {
        Player.Current.Save(forced: false);
        yield return Preferences.FlushAsync();
        if (Preferences.GetText("data_0") is { Length: > 0 } town)
        {
            var writing = Files.WriteWhole(NativeTools.GetExternalSavePath(string.Format(FileName, news.Get<string>("to"))), Encoding.UTF8.GetBytes(town));
            yield return writing;
            if (writing.IsFaulted)
            {
                Log.Error($"The town can't be left for the next build: {writing.Exception.InnerException!.Message}");
                yield break;
            }
        }
        NativeTools.OpenPage(news.Get<string>("store"));
    }

    static IEnumerator Load(string profileData)
    {
        var unpacking = Task.Run(() => Unpack(profileData));
        yield return unpacking;
        if (unpacking.Result is not { } profile)
            yield break;
        yield return Player.Current.Load(profile);
        yield return Player.Current.Loaded;
    }

    static Dictionary<string, string>? Unpack(string profileData)
    {
        var bytes = new byte[profileData.Length];
        return Convert.TryFromBase64String(profileData, bytes, out var length) ? ZipFile.LoadWhole(bytes[..length], Password) : null;
    }
}
