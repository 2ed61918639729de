namespace Tervik.SDK;

/// <summary>
/// Lets the game's maker watch a device that has trouble: the server is asked once whether it wants the log, and where.
/// Until it answers the lines wait.
/// </summary>
partial class Statistics
{
    const int Most = 255;

    static readonly Lock gate = new();
    static bool handeled;
    static List<string>? cache = [];

    /// <summary>Whether this thread is posting a line, which must not cause further lines to post.</summary>
    [ThreadStatic] static bool isPosting;

    /// <summary>Where the lines go; null while nobody wants them.</summary>
    string? sysurl;

    /// <summary>Whether somebody is watching, so that further diagnostics are worth their while.</summary>
    public static bool isFirstWaveLog => instance?.sysurl != null;

    /// <summary>Starts to keep the log's lines, unless no server is configured that could ask for them.</summary>
    public static void SubscribeHandle()
    {
        if (handeled || ServerConfig.LogURL == "")
            return;
        handeled = true;
        Log.Written += HandleLog;
    }

    protected override void OnEnable()
    {
        SubscribeHandle();
        if (handeled && cache != null)
            Run(GetHandleAddress());
    }

    protected override void OnDisable() => UnSubscribeSysLog();

    static void HandleLog(LogEntry entry)
    {
        var level = entry.Cause != null ? "Exception" : entry.Level == LogLevel.Info ? "Log" : $"{entry.Level}";
        var line = $"level: {level}\r\nMessage: {entry.Text}\r\nTrace: {entry.Trace}\r\n";
        if (instance?.sysurl is not null)
            instance.UploadSysLog(line);
        else
            lock (gate)
                if (cache?.Count < Most)
                    cache.Add(line);
    }

    IEnumerator GetHandleAddress()
    {
        yield return null;
        var asking = Http.Post(ServerConfig.LogURL, Form());
        yield return asking;
        if (!asking.Result.IsOk || !IsAddress(asking.Result.Text))
        {
            UnSubscribeSysLog();
            yield break;
        }
        sysurl = asking.Result.Text;
        yield return CacheSend();
    }

    /// <summary>An encrypted address, or a plain one if the server itself has no other.</summary>
    static bool IsAddress(string text) =>
        Uri.TryCreate(text, UriKind.Absolute, out var address)
        && (address.Scheme == Uri.UriSchemeHttps
            || address.Scheme == Uri.UriSchemeHttp && new Uri(ServerConfig.LogURL).Scheme == Uri.UriSchemeHttp);

    IEnumerator CacheSend()
    {
        yield return null;
        var pause = Wait.Seconds(0.1f);
        while (TakeLine() is { } line)
        {
            UploadSysLog(line);
            yield return pause;
        }
    }

    static string? TakeLine()
    {
        lock (gate)
        {
            if (cache is not [var line, ..])
                return null;
            cache.RemoveAt(0);
            return line;
        }
    }

    void UploadSysLog(string line)
    {
        if (isPosting || sysurl is not { } address)
            return;
        isPosting = true;
        Http.Post(address, Form(("data", line)));
        isPosting = false;
    }

    void UnSubscribeSysLog()
    {
        Log.Written -= HandleLog;
        sysurl = null;
        lock (gate)
            cache = null;
    }

    static FormUrlEncodedContent Form(params IEnumerable<(string Name, string Value)> further)
    {
        (string Name, string Value)[] device =
        [
            ("imei", NativeTools.IMEI), ("udid", DeviceId.Value), ("bundle", CurrentBundle.identifier),
            ("platform", $"{CurrentBundle.platform}"), ("version", CurrentBundle.version), ("revision", CurrentBundle.revision),
        ];
        return new(device.Concat(further).Select(field => KeyValuePair.Create(field.Name, field.Value)));
    }
}
