using System.Globalization;

namespace Tervik.Engine.Services;

/// <summary>The service that counts what players do. On the desktop there is none, so events go to the log.</summary>
public static class Analytics
{
    public const string Purchase = "purchase";
    public const string Currency = "currency";
    public const string Value = "value";
    public const string Level = "level";
    public const string ContentType = "content_type";
    public const string Price = "price";

    static Analytics() => Statics.OnReset(() => IsAvailable = true);

    /// <summary>Whether everything is there that the service needs. A test may take it away.</summary>
    public static bool IsAvailable { get; set; } = true;

    /// <summary>Looks for what the service needs and mends what it can.</summary>
    public static Task<bool> CheckDependencies() => Task.FromResult(IsAvailable);

    public static void Enable() => Log.Info("Analytics: events go to this log only");

    public static void LogEvent(string name, params IEnumerable<(string Name, object Value)> parameters) =>
        Log.Info($"Analytics: {name}{List(parameters)}");

    public static void SetUserProperty(string name, string value) => Log.Info($"Analytics: the player's {name} is {value}");

    internal static string List(IEnumerable<(string Name, object Value)> parameters) =>
        string.Concat(parameters.Select(parameter => string.Create(CultureInfo.InvariantCulture, $" {parameter.Name}={parameter.Value}")));
}
