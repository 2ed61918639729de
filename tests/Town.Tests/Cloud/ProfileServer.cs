using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Logging;

namespace Tervik.Town.Tests.Cloud;

/// <summary>A profile server on this computer that keeps towns in files. It speaks the whole protocol, and misbehaves when told to.</summary>
sealed class ProfileServer : IDisposable
{
    const string Script = "/profiles/index2.php", Salt = "BarleyBrookSeven-19" + "MillwheelBay";

    readonly string folder = Directory.CreateTempSubdirectory("profiles-").FullName;
    readonly WebApplication app;

    /// <summary>A town that a test reads while it arrives would be turned away.</summary>
    readonly Lock files = new();

    public ProfileServer()
    {
        var builder = WebApplication.CreateSlimBuilder();
        builder.Logging.ClearProviders();
        builder.WebHost.UseUrls("http://127.0.0.1:0");
        app = builder.Build();
        app.Run(Answer);
        app.StartAsync().Wait();
    }

    public string Address => app.Urls.Single();

    /// <summary>Content that leads the game here.</summary>
    public (string, byte[]) Setting => ("server.json", Encoding.UTF8.GetBytes($$"""[{ "addTo": "profile-server", "defaultProfileURL": "{{Address}}{{Script}}" }, { "addTo": "ServerConfig", "contentServer": "{{Address}}" }]"""));

    /// <summary>The modes of all requests with the ids of the players they were about.</summary>
    public ConcurrentQueue<string> Requests { get; } = [];

    /// <summary>Answers instead of the server, if it returns true.</summary>
    public Func<HttpContext, Task<bool>>? Trouble { get; set; }

    /// <summary>Other files that can be fetched, by their path.</summary>
    public Dictionary<string, byte[]> Pages { get; } = [];

    public byte[]? this[string userID]
    {
        get
        {
            lock (files)
                return File.Exists(FileOf(userID)) ? File.ReadAllBytes(FileOf(userID)) : null;
        }
        set
        {
            lock (files)
                File.WriteAllBytes(FileOf(userID), value!);
        }
    }

    /// <summary>Keeps one kind of answers waiting until the result is set.</summary>
    public TaskCompletionSource HoldBack(string mode)
    {
        var release = new TaskCompletionSource();
        Trouble = async context =>
        {
            if (context.Request.HasFormContentType && (await context.Request.ReadFormAsync())["mode"] == mode)
                await release.Task;
            return false;
        };
        return release;
    }

    public void Dispose()
    {
        app.DisposeAsync().AsTask().Wait();
        Directory.Delete(folder, recursive: true);
    }

    string FileOf(string userID) => Path.Combine(folder, Convert.ToHexString(Encoding.UTF8.GetBytes(userID)));

    async Task Answer(HttpContext context)
    {
        if (Trouble != null && await Trouble(context))
            return;
        if (Pages.TryGetValue(context.Request.Path, out var page))
            await context.Response.Body.WriteAsync(page);
        else if (context.Request.Path != Script || !HttpMethods.IsPost(context.Request.Method))
            context.Response.StatusCode = StatusCodes.Status404NotFound;
        else
            await Answer(await context.Request.ReadFormAsync(), context.Response);
    }

    async Task Answer(IFormCollection form, HttpResponse response)
    {
        var (mode, user) = ($"{form["mode"]}", $"{form["userID"]}");
        if (form["code"] != Sign(form))
        {
            response.StatusCode = StatusCodes.Status403Forbidden;
            return;
        }
        Requests.Enqueue($"{mode} {user}");
        switch (mode)
        {
            case "SAVE":
                var sent = new MemoryStream();
                await form.Files["file"]!.CopyToAsync(sent);
                File.WriteAllText(FileOf(user) + ".level", form["Level"]);
                // From now on others are told of it.
                this[user] = sent.ToArray();
                break;
            case "FILE":
                await response.Body.WriteAsync(this[user] ?? "-"u8.ToArray());
                break;
            case "PROFILE" when this[user] != null:
                await response.WriteAsync(user);
                break;
            case "CLOUD" when this[user] != null:
                await response.WriteAsync($"{DateTimeOffset.UtcNow.ToUnixTimeSeconds()}:{new DateTimeOffset(File.GetLastWriteTimeUtc(FileOf(user))).ToUnixTimeSeconds()}:{File.ReadAllText(FileOf(user) + ".level")}");
                break;
            case "DROP":
                File.Delete(FileOf(user));
                break;
        }
    }

    static string Sign(IFormCollection form) =>
        Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes($"{form["mode"]}{form["userID"]}{form["Level"]}{Salt}")));
}
