using System.Net;
using System.Web;

namespace Tervik.SDK.Tests.Reports;

/// <summary>A web server that keeps what it receives.</summary>
sealed class Server
{
    readonly List<(string Url, string Body)> received = [];

    /// <summary>Answers every request from now on.</summary>
    public void Start() => Http.Carry = async (request, end) =>
    {
        received.Add((request.RequestUri!.ToString(), await request.Content!.ReadAsStringAsync(end)));
        return new(Answer == null ? HttpStatusCode.BadGateway : HttpStatusCode.OK) { Content = new StringContent(Answer ?? "") };
    };

    /// <summary>What it says; null for an error.</summary>
    public string? Answer { get; set; } = "";

    public IEnumerable<string> Urls => received.Select(request => request.Url);

    /// <summary>One field of every form that was posted to an address.</summary>
    public List<string?> Field(string name, string url) =>
        [.. received.Where(request => request.Url == url).Select(request => HttpUtility.ParseQueryString(request.Body)[name])];
}
