namespace Tervik.SDK.Players;

/// <summary>Keeps copies of the saved game as it was before new versions of the game took it over.</summary>
public sealed class SaveVault : Component
{
    const string Section = "save_vault";

    static SaveVault? instance;

    [Designer] int numberSlots = 3;

    List<Save> vault = [];

    static SaveVault() => Statics.OnReset(() => instance = null);

    public static SaveVault? Instance => instance.OrNull();

    /// <summary>The copies, oldest first.</summary>
    public IReadOnlyList<Save> Vault => vault;

    protected override void OnWake()
    {
        instance = this;
        PlayerData.SerializationSubscribeOwn<JsonArray>(Section, Serialize, Deserialize, callBeforeDeserialize: false);
        Player.OnVersionChanged += OnVersionChanged;
    }

    protected override void OnDestroy() => Player.OnVersionChanged -= OnVersionChanged;

    void OnVersionChanged(Player player, GameVersion oldVersion)
    {
        if (player.IsCurrent())
            vault.Add(new(oldVersion, GameVersion.Current, WithoutVault(Preferences.GetText("data_0"))));
    }

    JsonArray Serialize(Player player) => [.. vault.Select(save => save.ToJson())];

    void Deserialize(Player player, JsonArray? saves)
    {
        if (saves != null)
            vault = [.. saves.Select(save => Save.FromJson(save as JsonObject)).TakeLast(numberSlots)];
    }

    /// <summary>A copy must not hold the copies before it, or the saved game would double with every version.</summary>
    static string WithoutVault(string saved)
    {
        var profile = new Dictionary<string, string>();
        if (!PlayerProfileLocal.TryUnpack(saved, profile)
            || JSONHelper.Parse(profile.GetValueOrDefault(PlayerData.NameShort)) is not JsonObject data
            || !data.Remove(Section))
            return saved;
        profile[PlayerData.NameShort] = JSONHelper.ToText(data);
        return PlayerProfileLocal.Pack(profile);
    }

    /// <summary>One copy, with the version that saved it and the one that took it over.</summary>
    public sealed record Save(GameVersion gameVersion, GameVersion gameVersionNew, string? data)
    {
        public override string ToString() => $"{gameVersion} => {gameVersionNew}: {data,10}";

        internal JsonObject ToJson() => new() { ["lv"] = $"{gameVersion}", ["nv"] = $"{gameVersionNew}", ["sv"] = data };

        internal static Save FromJson(JsonObject? json) =>
            new(GameVersion.FromSaved(json.Get<string>("lv")), GameVersion.FromSaved(json.Get<string>("nv")), json.Get<string>("sv"));
    }
}
