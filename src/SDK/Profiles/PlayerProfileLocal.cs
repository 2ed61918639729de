namespace Tervik.SDK.Profiles;

/// <summary>Keeps the own player's game on this device: the present one and the two before it, each in a slot of the preferences.</summary>
public sealed class PlayerProfileLocal : PlayerProfile
{
    const int Slots = 3;
    const int None = -1;

    /// <summary>The slot whose whole content is being played.</summary>
    int source = None;

    public PlayerProfileLocal() => Player.OnLoadFinished += Backup;

    public static bool GotSaves => Enumerable.Range(0, Slots).Any(slot => Preferences.Has(Key(slot)));

    static string Password => GetPassword(Player.Sole);

    public override Routine? Load(Action<Dictionary<string, string>?> result)
    {
        result(ReadSlots());
        return null;
    }

    public override Routine? Save(Dictionary<string, string> profile)
    {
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

    public static bool LoadFromPrefs(Dictionary<string, string> data, string password, string key) =>
        LoadFromPrefs(data, password, key, out _);

    /// <summary>Packs the texts as they are now. The work is done in the background, or at the latest when somebody reads the key.</summary>
    public static void SaveToPrefs(Dictionary<string, string> data, string password, string key)
    {
        var copy = new Dictionary<string, string>(data);
        Preferences.Set(key, () => Encode(ZipFile.Save(copy, password)));
    }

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

    static string Key(int slot) => $"data_{slot}";

    static bool LoadFromPrefs(Dictionary<string, string> data, string password, string key, out bool isComplete)
    {
        if (Preferences.Has(key))
            return ZipFile.Load(Decode(Preferences.GetText(key)), data, password, out isComplete);
        data.Clear();
        return isComplete = false;
    }

    /// <summary>The newest whole game, else the fullest of those that are damaged.</summary>
    Dictionary<string, string> ReadSlots()
    {
        source = None;
        var best = new Dictionary<string, string>();
        if (Enumerable.Range(0, Slots).All(slot => Preferences.GetText(Key(slot)) == ""))
            return best;
        for (var slot = 0; slot < Slots; slot++)
        {
            var profile = new Dictionary<string, string>();
            if (!TryRead(slot, profile, out var isComplete))
                Log.Error($"Failed to load Profile #{slot}");
            else if (isComplete)
            {
                source = slot;
                return profile;
            }
            else if (profile.Count > best.Count)
                best = profile;
        }
        Log.Error(best.Count == 0 ? "No saved game can be read. A new one begins." : "Every saved game is damaged. Parts of the town are lost.");
        return best;
    }

    static bool TryRead(int slot, Dictionary<string, string> profile, out bool isComplete)
    {
        try
        {
            return LoadFromPrefs(profile, Password, Key(slot), out isComplete);
        }
        catch (FormatException error)
        {
            Log.Error($"Err {error.Message}");
            return isComplete = false;
        }
    }

    /// <summary>Once a run, before the first save: moves each game one slot on. Without a whole one the slots stay, since they may still be of use.</summary>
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
