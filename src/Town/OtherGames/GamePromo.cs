namespace Tervik.SDK.BannerRouter;

/// <summary>Another game that this one tells of.</summary>
public sealed class GamePromo(int id)
{
    /// <summary>When a picture of it was last shown, by the game clock; 0 for never.</summary>
    long bannerShowTime, iconShowTime;

    public int GameID => id;

    /// <summary>The name of its package.</summary>
    public string Bundle { get; private set; } = "";
    public string StoreLink { get; private set; } = "";
    public string Name { get; private set; } = "";

    /// <summary>How often it is shown, against others.</summary>
    public byte Percent { get; private set; }
    public byte Mode { get; private set; }
    public List<LoadedPromo> Landscape { get; } = [];
    public List<LoadedPromo> Icon { get; } = [];

    /// <summary>Whether the player has it on this device, got the reward for that, and went to its page from here.</summary>
    public bool Installed { get; set; }
    public bool Rewarded { get; set; }
    public bool Clicked { get; set; }

    /// <summary>Whether the device could tell that it was installed. On the desktop nobody can.</summary>
    public bool CanBeRewarded =>
        !Rewarded && ExternalAppTools.FindApp != null && BundleManager.CurrentBundle?.Applications() is { } apps && apps.CanCheckApp(Bundle);

    public bool PromoReady(bool isIcon) => PromosOf(isIcon).Exists(promo => promo.IsLoaded);

    public long MinShownTime(bool isIcon) => isIcon ? iconShowTime : bannerShowTime;

    /// <summary>The first picture that nobody has seen yet, else the last one.</summary>
    public LoadedPromo? RandomPromo(bool isIcon)
    {
        var loaded = PromosOf(isIcon).FindAll(promo => promo.IsLoaded);
        if ((loaded.Find(promo => promo.LastShowTime <= 0) ?? loaded.LastOrDefault()) is not { } chosen)
            return null;
        chosen.LastShowTime = Clocks.time;
        if (isIcon)
            iconShowTime = Clocks.time;
        else
            bannerShowTime = Clocks.time;
        return chosen;
    }

    public IEnumerable<LoadedPromo> NotLoadedPromos() => Enumerable.Reverse(Icon).Concat(Enumerable.Reverse(Landscape)).Where(promo => !promo.IsLoaded);

    /// <summary>Takes over what the news say of the pictures. Those that they leave out or give no weight go.</summary>
    public static void UpdatePromo(List<LoadedPromo> promos, JsonArray? news)
    {
        if (news == null)
        {
            promos.FindAll(promo => promo.Percent == 0).ForEach(promo => promo.Delete());
            promos.Clear();
            return;
        }
        promos.ForEach(promo => promo.Percent = 0);
        foreach (var data in news.OfType<JsonObject>())
        {
            var name = data.Get<string>("filecode");
            if (!Files.IsPlainName(name))
            {
                Log.Warning($"No picture can be called \"{name}\".");
                continue;
            }
            var promo = promos.Find(promo => promo.Name == name);
            if (promo == null)
                promos.Add(promo = new());
            promo.Deserialize(data);
        }
        promos.FindAll(promo => promo.Percent == 0).ForEach(promo => promo.Delete());
        promos.RemoveAll(promo => promo.Percent == 0);
    }

    public JsonObject Serialize()
    {
        var data = new JsonObject
        {
            ["bundle"] = Bundle,
            ["store_link"] = StoreLink,
            ["name"] = Name,
            ["percent"] = Percent,
            ["mode"] = Mode,
            ["game_id"] = GameID,
            ["installed"] = Installed,
            ["rewarded"] = Rewarded,
            ["clicked"] = Clicked,
        };
        if (Landscape.Count > 0)
            data["landscape"] = SerializeList(Landscape);
        if (Icon.Count > 0)
            data["icon"] = SerializeList(Icon);
        return data;
    }

    public void Deserialize(JsonObject data)
    {
        (Bundle, StoreLink, Name) = (data.Get("bundle", ""), data.Get("store_link", ""), data.Get("name", ""));
        (Percent, Mode) = (data.Get<byte>("percent"), data.Get<byte>("mode"));
        UpdatePromo(Landscape, data.Get<JsonArray>("landscape"));
        UpdatePromo(Icon, data.Get<JsonArray>("icon"));
        (Installed, Rewarded, Clicked) = (data.Get("installed", Installed), data.Get("rewarded", Rewarded), data.Get("clicked", Clicked));
    }

    static JsonArray SerializeList(List<LoadedPromo> promos) => new([.. Enumerable.Reverse(promos).Select(promo => promo.Serialize())]);

    List<LoadedPromo> PromosOf(bool isIcon) => isIcon ? Icon : Landscape;
}
