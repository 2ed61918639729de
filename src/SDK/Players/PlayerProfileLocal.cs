namespace Tervik.SDK.Players;

/// <summary>Keeps the own player's game on this device: the present one and the two before it, each in a slot of the preferences.</summary>
public sealed class PlayerProfileLocal : PlayerProfile
{
    const int Slots = 3;
    const int None = -1;

    /// <summary>How the text of every archive begins.</summary>
    const string ArchiveStart = "UEsDB";

    /// <summary>The slot that gave a whole game.</summary>
    int source = None;

    /// <summary>How many whole games had parts that couldn't be read; all of them once there is no other.</summary>
    int rejected;
    bool isLast;

    public PlayerProfileLocal() => Player.OnLoadFinished += Backup;

    public static bool GotSaves => Enumerable.Range(0, Slots).Any(slot => Preferences.Has(Key(slot)));

    static string Password => GetPassword(Player.Sole);

    public override Routine? Load(Action<Dictionary<string, string>?> result)
    {
        result(ReadSlots());
        return null;
    }

    /// <summary>When none can be read the newest one loads after all, so that the player sees his town.</summary>
    public override bool Reject()
    {
        if (isLast)
            return false;
        rejected++;
        isLast = !AllSaved().Where(saved => TryUnpack(saved.Saved, [])).Skip(rejected).Any();
        if (!isLast)
            return true;
        var isAnother = rejected > 1;
        rejected = 0;
        return isAnother;
    }

    public override IEnumerable<Dictionary<string, string>> Others()
    {
        for (var slot = 0; slot < Slots; slot++)
        {
            var profile = new Dictionary<string, string>();
            if (TryUnpack(Preferences.GetText(Key(slot)), profile))
                yield return profile;
        }
    }

    public override Routine? Save(Dictionary<string, string> profile) => Save(Task.FromResult(new Dictionary<string, string>(profile)));

    public override Routine? Save(Task<Dictionary<string, string>> profile)
    {
        // What was rejected is no longer the newest game.
        (rejected, isLast) = (0, false);
        SaveToPrefs(profile, Password, Key(0));
        Preferences.Flush();
        return null;
    }

    public override Routine? Delete()
    {
        for (var slot = Slots - 1; slot >= 0; slot--)
            Preferences.Set(Key(slot), "");
        Preferences.Flush();
        return null;
    }

    public static bool LoadFromPrefs(Dictionary<string, string> data, string password, string key)
    {
        if (Preferences.Has(key))
            return ZipFile.Load(Decode(Preferences.GetText(key)), data, password);
        data.Clear();
        return false;
    }

    /// <summary>Packs the texts as they are now. The work is done in the background, or at once when somebody reads the key.</summary>
    public static void SaveToPrefs(Dictionary<string, string> data, string password, string key) =>
        SaveToPrefs(Task.FromResult(new Dictionary<string, string>(data)), password, key);

    static void SaveToPrefs(Task<Dictionary<string, string>> data, string password, string key) =>
        Preferences.Set(key, () => Encode(ZipFile.Save(data.Result, password)));

    public static string Encode(byte[] bytes) => Convert.ToBase64String(bytes);

    public static byte[] Decode(string text)
    {
        try
        {
            return Convert.FromBase64String(text);
        }
        catch (FormatException)
        {
            return Base64Encoder.FromBase64String(text);
        }
    }

    /// <summary>A game as a slot holds it.</summary>
    internal static string Pack(Dictionary<string, string> profile) => Encode(ZipFile.Save(profile, Password));

    /// <summary>Reads what a slot holds. False unless the whole game is there.</summary>
    internal static bool TryUnpack(string saved, Dictionary<string, string> profile)
    {
        try
        {
            if (!ZipFile.Load(Decode(saved), profile, Password, out var isComplete))
                profile.Clear();
            return isComplete;
        }
        catch (FormatException error)
        {
            Log.Error($"Err {error.Message}");
            return false;
        }
    }

    static string Key(int slot) => $"data_{slot}";

    static bool IsSlot(string key) => Enumerable.Range(0, Slots).Any(slot => key == Key(slot));

    /// <summary>What the slots hold, then whatever else was rescued from damaged files, under whatever key.</summary>
    static IEnumerable<(int Slot, string Saved)> AllSaved()
    {
        for (var slot = 0; slot < Slots; slot++)
            yield return (slot, Preferences.GetText(Key(slot)));
        foreach (var key in Preferences.Keys.Order(StringComparer.Ordinal).ToArray())
            if (!IsSlot(key) && Preferences.GetText(key).StartsWith(ArchiveStart, StringComparison.Ordinal))
                yield return (None, Preferences.GetText(key));
    }

    /// <summary>The newest whole game, else the fullest of those that break off.</summary>
    Dictionary<string, string> ReadSlots()
    {
        (source, IsLost, IsDamaged) = (None, false, false);
        var best = new Dictionary<string, string>();
        // Slots that are there but empty were emptied by the player.
        var isEmpty = Enumerable.Range(0, Slots).All(slot => Preferences.GetText(Key(slot)) == "");
        if (isEmpty && (GotSaves || !Preferences.WasDamaged))
            return best;
        var left = rejected;
        foreach (var (slot, saved) in AllSaved())
        {
            var profile = new Dictionary<string, string>();
            var isWhole = TryUnpack(saved, profile);
            if (isWhole && left-- == 0)
            {
                source = slot;
                return profile;
            }
            IsDamaged = true;
            if (isWhole)
                continue;
            Log.Error($"Failed to load Profile #{slot}");
            if (profile.Count > best.Count)
                best = profile;
        }
        IsLost = best.Count == 0;
        Log.Error(IsLost ? "No saved game can be read, so a new one begins." : "No saved game is whole, so a part of the town is lost.");
        return best;
    }

    /// <summary>
    /// Moves each game one slot on, once a run and before the first save. Without a whole one the slots stay as they are:
    /// somebody may still rescue what they hold.
    /// </summary>
    void Backup(Player player, bool firstLoad)
    {
        if (player != Player || !firstLoad || !player.Loaded || !player.IsCurrent())
            return;
        Player.OnLoadFinished -= Backup;
        if (source == None)
            return;
        if (source == 2)
            Copy(2, 1);
        else
        {
            Copy(1, 2);
            Copy(0, 1);
        }
        Preferences.Flush();
    }

    static void Copy(int from, int to)
    {
        if (Preferences.Has(Key(from)))
            Preferences.Set(Key(to), Preferences.GetText(Key(from)));
    }
}
