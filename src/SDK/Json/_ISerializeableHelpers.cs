/*
 * Offers two ways between lists and JSON arrays. ToJsonArray and FromJsonArray convert entry by
 * entry and keep positions, while Serialize and Deserialize work on records that write and read
 * themselves and leave some entries out. Both Deserialize overloads end in Records, which picks
 * the usable entries, and Read, which fills a new record from each.
 */
namespace Tervik.SDK;

/// <summary>Turns lists of saved records into JSON arrays and back.</summary>
public static class _ISerializeableHelpers
{
    public static JsonArray ToJsonArray<T>(IList<T>? list)
    {
        var array = new JsonArray();
        for (var i = 0; i < list.CountSafe(); i++)
            array.Add(JSONHelper.NodeOf(list![i]));
        return array;
    }

    public static T?[] FromJsonArray<T>(JsonArray? list) =>
        list == null ? [] : [.. list.Select(element => ExSystemObject.Cast<T>(element))];

    /// <summary>
    /// Null records are skipped, so later ones move up: [a, null, b] gives two entries.
    /// </summary>
    public static JsonArray Serialize<T>(IList<T>? list) where T : ISerializable<JsonObject>?
    {
        var array = new JsonArray();
        for (var i = 0; i < list.CountSafe(); i++)
            if (list![i] is { } record)
                array.Add(JSONHelper.Detached(record.Serialize()));
        return array;
    }

    public static TOriginalType[] Deserialize<TOriginalType>(JsonArray? array)
        where TOriginalType : ISerializable<JsonObject>, new() =>
        [.. Records(array).Select(Read<TOriginalType>)];

    public static TOriginalType[] Deserialize<TOriginalType>(JsonObject? obj, string key)
        where TOriginalType : ISerializable<JsonObject>, new() =>
        Deserialize<TOriginalType>(JSONHelper.Get<JsonArray>(obj, key));

    /// <summary>The records of a saved list. One that can't be read costs only itself.</summary>
    public static IEnumerable<JsonObject> Records(JsonArray? list)
    {
        // Runs only while the result is enumerated, so a second enumeration logs again. Of [{}, 5,
        // null] one record comes out and two errors are logged.
        foreach (var element in list ?? [])
            if (element is JsonObject record)
                yield return record;
            else
                Log.Error($"An entry of a saved list can't be read, so it is left out: {JSONHelper.ToText(element)}");
    }

    static T Read<T>(JsonObject data) where T : ISerializable<JsonObject>, new()
    {
        var record = new T();
        record.Deserialize(data);
        return record;
    }
}
