using System.Buffers;
using System.Diagnostics.CodeAnalysis;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Tervik.SDK.Json;

/// <summary>Reads saved fields tolerantly, whatever an old or hand-edited save holds.</summary>
public static class JSONHelper
{
    static readonly JsonSerializerOptions written = new()
    {
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
        Converters = { new JsonStringEnumConverter() },
        TypeInfoResolver = new EnumsOnly(),
    };

    static readonly List<string> unreadable = [];

    [return: NotNullIfNotNull(nameof(def))]
    public static TResult? Get<TResult>(this JsonObject? obj, string key, TResult? def = default) =>
        obj != null && obj.TryGetPropertyValue(key, out var value) ? ExSystemObject.Cast(value, def) : def;

    /// <summary>Reads into <paramref name="value"/>, which stays as it is when the field is missing.</summary>
    public static void Get<TResult>(this JsonObject? obj, string key, ref TResult value) =>
        value = Get(obj, key, value)!;

    /// <summary>
    /// Reads a list or a section that the player can't do without. One that was saved and can't be read isn't taken for an empty one:
    /// whoever loads the game hears of it from <see cref="TakeUnreadable"/>.
    /// </summary>
    /// <param name="isOptional">Whether it was left out when there was nothing to save.</param>
    public static TNode? GetWhole<TNode>(this JsonObject? obj, string key, bool isOptional = true) where TNode : JsonNode
    {
        var value = obj.Get<TNode>(key);
        if (obj != null && (obj.ContainsKey(key) || !isOptional) && (value == null || value is JsonArray { Count: > 0 } list && list.All(IsBlank)))
            ReportUnreadable(key);
        return value;
    }

    internal static void ReportUnreadable(string key) => unreadable.Add($"What was saved as \"{key}\" can't be read.");

    /// <summary>What couldn't be read since somebody asked last.</summary>
    internal static string[] TakeUnreadable()
    {
        string[] all = [.. unreadable];
        unreadable.Clear();
        return all;
    }

    public static TResult GetForced<TResult>(this JsonObject? obj, string key) =>
        ExSystemObject.CastNew<TResult>(obj?[key]);

    /// <summary>Reads a JSON text; null when it is malformed or nested beyond reason.</summary>
    public static JsonNode? Parse(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return null;
        try
        {
            using var document = JsonDocument.Parse(text);
            return Node(document.RootElement);
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException)
        {
            return null;
        }
    }

    public static string ToText(JsonNode? node) => node?.ToJsonString(written) ?? "null";

    /// <summary>Adds the text to what a buffer holds already.</summary>
    public static void Write(JsonNode node, IBufferWriter<byte> buffer)
    {
        using var writer = new Utf8JsonWriter(buffer, new() { Encoder = written.Encoder, SkipValidation = true });
        node.WriteTo(writer, written);
    }

    /// <summary>A node for any value. The platform's own way begins with a look at every type it knows, which takes longer than a frame.</summary>
    internal static JsonNode? NodeOf<T>(T? value) => value switch
    {
        JsonNode node => Detached(node),
        string text => text,
        bool flag => flag,
        ushort number => number,
        int number => number,
        long number => number,
        float number => number,
        double number => number,
        _ => JsonValue.Create(value),
    };

    /// <summary>The node itself, or a copy when it already belongs to another tree.</summary>
    internal static JsonNode? Detached(JsonNode? node) => node?.Parent == null ? node : node.DeepClone();

    // The platform's own nodes read lazily: a repeated key or a broken text would only fail on first use.
    internal static JsonNode? Node(JsonElement element) => element.ValueKind switch
    {
        JsonValueKind.Object => Object(element),
        JsonValueKind.Array => new JsonArray([.. element.EnumerateArray().Select(Node)]),
        JsonValueKind.String => JsonValue.Create(element.GetString()),
        JsonValueKind.Number => Number(element),
        JsonValueKind.True => JsonValue.Create(true),
        JsonValueKind.False => JsonValue.Create(false),
        _ => null,
    };

    static bool IsBlank(JsonNode? entry) => entry is null or JsonObject { Count: 0 };

    static JsonObject Object(JsonElement element)
    {
        var obj = new JsonObject();
        foreach (var property in element.EnumerateObject())
            obj[property.Name] = Node(property.Value);
        return obj;
    }

    static JsonValue? Number(JsonElement element)
    {
        if (element.TryGetInt64(out var whole))
            return JsonValue.Create(whole);
        var number = element.GetDouble();
        return double.IsFinite(number) ? JsonValue.Create(number) : null;
    }

    /// <summary>Numbers, texts and flags need no description. Objects get none, since nothing could read them back.</summary>
    sealed class EnumsOnly : IJsonTypeInfoResolver
    {
        readonly DefaultJsonTypeInfoResolver all = new();

        public JsonTypeInfo? GetTypeInfo(Type type, JsonSerializerOptions options) => type.IsEnum ? all.GetTypeInfo(type, options) : null;
    }
}
