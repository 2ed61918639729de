using System.Text;

namespace Tervik.SDK.Players;

/// <summary>
/// Named sections of the saved game for features without a stored component of their own, and others that belong to
/// the device instead of a player. Sections that no feature claims stay as they are.
/// </summary>
public sealed class PlayerData : PlayerStored<PlayerData>
{
    public const string NameShort = "cdt";
    public const string NameFull = "Custom Data";
    public const string GlobalKey = "cdt_global";

    /// <param name="IsOwn">Whether it belongs to the player and not to his town.</param>
    sealed record Serializator(bool IsOwn, bool CallBeforeDeserialize, Func<Player, JsonNode?>? Serialize, Action<Player, JsonNode?>? Deserialize);

    static readonly OrderedDictionary<string, Serializator> CustomSerializers = [];
    static readonly OrderedDictionary<string, Func<JsonNode?>?> CustomGlobalSerializers = [];
    static JsonObject? _currentGlobalData;

    JsonObject currentData = [];

    static PlayerData() => Statics.OnReset(() =>
    {
        CustomSerializers.Clear();
        CustomGlobalSerializers.Clear();
        _currentGlobalData = null;
    });

    /// <summary>What belongs to the device. Read when first asked for.</summary>
    public static JsonObject currentGlobalData =>
        _currentGlobalData ??= JSONHelper.Parse(Preferences.GetText(GlobalKey)) as JsonObject ?? [];

    /// <summary>
    /// Claims a section; false when it is taken. A feature that comes after the game has loaded receives its section at once.
    /// </summary>
    /// <param name="callBeforeDeserialize">Whether the feature is restored before the stored components.</param>
    public static bool SerializationSubscribe<T>(
        string key, Func<Player, T?>? onSerialize, Action<Player, T?>? onDeserialize, bool callBeforeDeserialize) =>
        Subscribe(key, onSerialize, onDeserialize, callBeforeDeserialize, isOwn: false);

    /// <summary>The same for a section that only the own player has. It is saved during visits too.</summary>
    public static bool SerializationSubscribeOwn<T>(
        string key, Func<Player, T?> onSerialize, Action<Player, T?> onDeserialize, bool callBeforeDeserialize) =>
        Subscribe<T>(
            key,
            player => player.IsCurrent() ? onSerialize(player) : default,
            (player, value) =>
            {
                if (player.IsCurrent())
                    onDeserialize(player, value);
            },
            callBeforeDeserialize,
            isOwn: true);

    public static void SerializationUnsubscribe(string key) => CustomSerializers.Remove(key);

    /// <summary>A section of the own player or another: as last saved or loaded, or as its feature has it now.</summary>
    public static T? Get<T>(string key, bool refresh = false, Player? player = null)
    {
        if (Get(player ?? Player.Current) is not { } data)
            return default;
        return refresh && CustomSerializers.TryGetValue(key, out var section) && section.Serialize != null
            ? ExSystemObject.Cast<T>(section.Serialize(data.Player))
            : data.currentData.Get<T>(key);
    }

    public static void Set<T>(string key, T? value, Player? player)
    {
        if (Get(player) is { } data)
            data.currentData[key] = JSONHelper.NodeOf(value);
    }

    /// <summary>Removes a section, or all of them.</summary>
    public static void ClearData(string? key, Player? player)
    {
        if (Get(player) is { } data)
            Clear(data.currentData, key);
    }

    /// <summary>Claims a section of the device and returns what it holds.</summary>
    public static T? GlobalSerializationSubscribe<T>(string key, Func<T?>? onSerialize)
    {
        if (!CustomSerializers.ContainsKey(key))
            CustomGlobalSerializers.TryAdd(key, onSerialize == null ? null : () => JSONHelper.NodeOf(onSerialize()));
        return GetGlobal<T>(key);
    }

    public static void GlobalSerializationUnsubscribe(string key) => CustomGlobalSerializers.Remove(key);

    public static T? GetGlobal<T>(string key, bool refresh = false) =>
        refresh && CustomGlobalSerializers.GetValueOrDefault(key) is { } serialize
            ? ExSystemObject.Cast<T>(serialize())
            : currentGlobalData.Get<T>(key);

    public static void SetGlobal<T>(string key, T? value) => currentGlobalData[key] = JSONHelper.NodeOf(value);

    public static void ClearGlobalData(string? key)
    {
        if (_currentGlobalData != null)
            Clear(_currentGlobalData, key);
    }

    /// <summary>Writes what belongs to the device, if anybody asked for it in this run.</summary>
    public static void SerializeGlobal()
    {
        if (_currentGlobalData == null)
            return;
        foreach (var (key, serialize) in CustomGlobalSerializers.ToArray())
            if (serialize != null)
                _currentGlobalData[key] = serialize();
        Preferences.Set(GlobalKey, JSONHelper.ToText(_currentGlobalData));
    }

    /// <summary>What belongs to the player is saved during visits too; the sections of his town stay as they are.</summary>
    public override bool CanSave() => true;

    public override JsonObject Serialize()
    {
        foreach (var (key, section) in CustomSerializers.ToArray())
            if (section.Serialize != null && (section.IsOwn || base.CanSave()))
                currentData[key] = section.Serialize(Player);
        if (Player.IsCurrent() && Guard.Try(SerializeGlobal, static write => write()) is { } error)
            Log.Error($"Failed to encode to JSON. Custom structures and classes can't be serialized - use JsonObjects and JsonArrays instead.\n{error}");
        return currentData;
    }

    public override void BeforeDeserialize(JsonObject? data) => Restore(data, isBefore: true);

    public override void Deserialize(JsonObject? data) => Restore(data, isBefore: false);

    void Restore(JsonObject? data, bool isBefore)
    {
        currentData = data ?? [];
        var errors = new StringBuilder();
        foreach (var (key, section) in CustomSerializers.ToArray())
            if (section.CallBeforeDeserialize == isBefore && Guard.Try(section, section => section.Deserialize?.Invoke(Player, currentData[key])) is { } error)
                errors.Append($"Error deserializing {key}: {error.Message}\n{error.StackTrace}\n");
        if (errors.Length > 0)
            throw new InvalidDataException(errors.ToString());
    }

    static bool Subscribe<T>(string key, Func<Player, T?>? onSerialize, Action<Player, T?>? onDeserialize, bool callBeforeDeserialize, bool isOwn)
    {
        var section = new Serializator(
            isOwn,
            callBeforeDeserialize,
            onSerialize == null ? null : player => JSONHelper.NodeOf(onSerialize(player)),
            onDeserialize == null ? null : (player, value) => onDeserialize(player, Read<T>(key, value)));
        if (!CustomSerializers.TryAdd(key, section))
            return false;
        if (Player.Current is { Loaded: true } player)
            onDeserialize?.Invoke(player, Get<T>(key));
        return true;
    }

    static T? Read<T>(string key, JsonNode? value)
    {
        var section = ExSystemObject.Cast<T>(value);
        if (section == null && value != null)
            JSONHelper.ReportUnreadable(key);
        return section;
    }

    static void Clear(JsonObject data, string? key)
    {
        if (key == null)
            data.Clear();
        else
            data.Remove(key);
    }
}
