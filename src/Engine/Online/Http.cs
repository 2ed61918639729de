namespace Tervik.Engine.Online;

/// <summary>
/// Requests to web servers. Nothing that goes wrong on the way throws: it stands in the answer.
/// Answers arrive at the start of a frame, on the game's own thread.
/// </summary>
public static class Http
{
    public delegate Task<HttpResponseMessage> Carrier(HttpRequestMessage request, CancellationToken end);

    /// <summary>More than any town takes. What a server sends beyond that would only fill the memory.</summary>
    const int LongestAnswer = 16 << 20;

    static readonly Lazy<HttpClient> client = new(() => new() { Timeout = Timeout.InfiniteTimeSpan });

    static Http() => Statics.OnReset(() => Carry = CarryOverNetwork);

    /// <summary>Brings a request to its server and the response back. A test puts its own servers here.</summary>
    public static Carrier Carry { get; set; } = CarryOverNetwork;

    public static Task<HttpAnswer> Get(string url, float timeout = 60, CancellationToken end = default) => Send(HttpMethod.Get, url, null, timeout, end);

    /// <summary>Posts a form: a <see cref="FormUrlEncodedContent"/>, or a <see cref="MultipartFormDataContent"/> with files.</summary>
    public static Task<HttpAnswer> Post(string url, HttpContent form, float timeout = 60, CancellationToken end = default) =>
        Send(HttpMethod.Post, url, form, timeout, end);

    static Task<HttpAnswer> Send(HttpMethod method, string url, HttpContent? form, float timeout, CancellationToken end)
    {
        var arrival = new TaskCompletionSource<HttpAnswer>();
        _ = Exchange();
        return arrival.Task;

        async Task Exchange()
        {
            var answer = await Ask(method, url, form, TimeSpan.FromSeconds(timeout), end).ConfigureAwait(false);
            MainThread.Post(() => arrival.SetResult(answer));
        }
    }

    static async Task<HttpAnswer> Ask(HttpMethod method, string url, HttpContent? form, TimeSpan timeout, CancellationToken end)
    {
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(end);
        patience.CancelAfter(timeout);
        try
        {
            using var request = new HttpRequestMessage(method, url) { Content = form };
            using var response = await Carry(request, patience.Token).ConfigureAwait(false);
            await response.Content.LoadIntoBufferAsync(LongestAnswer, patience.Token).ConfigureAwait(false);
            var body = await response.Content.ReadAsByteArrayAsync(patience.Token).ConfigureAwait(false);
            return new((int)response.StatusCode, body, response.IsSuccessStatusCode ? "" : $"{(int)response.StatusCode} {response.ReasonPhrase}");
        }
        catch (OperationCanceledException)
        {
            return new(0, [], "No answer in time");
        }
        catch (Exception error)
        {
            return new(0, [], error.Message);
        }
    }

    /// <summary>Whether nobody on the way can read what goes to an address, or change what comes from it.</summary>
    public static bool IsPrivate(Uri? address) =>
        address is { IsAbsoluteUri: true } && (address.Scheme == Uri.UriSchemeHttps || address is { IsLoopback: true, Scheme: "http" });

    /// <summary>The usual way. On another thread, since even the start of a request can take a while.</summary>
    public static Task<HttpResponseMessage> CarryOverNetwork(HttpRequestMessage request, CancellationToken end) =>
        !IsPrivate(request.RequestUri) ? throw new HttpRequestException("The address isn't https.") : Task.Run(() => client.Value.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, end), end);
}
