namespace Tervik.World.Advertising;

partial class AdsTervik
{
    const string SaveKey = "ads", TagKey = "tag_", ShowsKey = "shows_";

    /// <summary>The time of the game clock from which the pool refills.</summary>
    static Moment lastShow;

    /// <summary>How many videos the pool held then.</summary>
    static int poolSize;

    [Designer] bool unlimited;

    /// <summary>Seconds in which the pool regains a video. In both formulas, S is the player's spending power and L the level.</summary>
    [Designer] Expression cooldownTimeExp = new();
    [Designer] Expression poolSizeExp = new();

    /// <summary>The first that fits the player holds in place of the three above.</summary>
    [Designer] List<FilteredAdSettings> filteredSettings = [];

    /// <summary>How many videos are left for all tags without a number of their own.</summary>
    public static int currentPoolSize
    {
        get
        {
            if (instance == null)
                return 0;
            var most = instance.PoolSize;
            return instance.UnlimitedAds ? most : (int)Math.Min(most, poolSize + (Clocks.time - lastShow) / instance.CoolDownTime);
        }
        private set
        {
            poolSize = value;
            // What has been waited for the next one counts on.
            lastShow = Clocks.time - (Clocks.time - lastShow) % instance!.CoolDownTime;
        }
    }

    public int PoolSize => Evaluate(Segment?.poolSizeExp ?? poolSizeExp);
    public int CoolDownTime => Math.Max(1, Evaluate(Segment?.cooldownTimeExp ?? cooldownTimeExp));
    public bool UnlimitedAds => Segment?.unlimited ?? unlimited;

    FilteredAdSettings? Segment => filteredSettings.Find(settings => settings.isApplicable);

    static int Evaluate(Expression formula) =>
        formula.EvaluateToInt(new("S", PlayerValue.Current?.SpendingPower ?? 0), new Expression.Arg("L", Player.Current?.level ?? 1));

    JsonObject? Save(Player player)
    {
        var data = new JsonObject { ["last"] = (long)lastShow, ["pool"] = poolSize, ["sum"] = totalViews };
        if (player.IsDateChangedNow)
        {
            BeginDay();
            return data;
        }
        foreach (var tag in tagSettings)
            if (!tag.unlimited && tag.showsLeft < tag.showsPerDay)
                data[TagKey + tag.tag] = tag.showsLeft;
        foreach (var source in Sources)
            data[ShowsKey + source.ProviderNameShort] = source.showCount;
        return data;
    }

    void Load(Player player, JsonObject? data)
    {
        // The clock may have been set back since.
        lastShow = Math.Min(Moment.Saved(data.Get("last", Clocks.time)), Clocks.time);
        poolSize = data.Get("pool", PoolSize);
        totalViews = data.Get("sum", 0);
        if (player.IsDateChanged)
            BeginDay();
        else
            ReadDay(data);
        currentPoolSize = currentPoolSize;
    }

    void BeginDay()
    {
        foreach (var tag in tagSettings)
            tag.Refill();
        foreach (var source in Sources)
            source.showCount = 0;
    }

    void ReadDay(JsonObject? data)
    {
        foreach (var tag in tagSettings)
            tag.showsLeft = data.Get(TagKey + tag.tag, tag.showsPerDay);
        foreach (var source in Sources)
            source.showCount = data.Get(ShowsKey + source.ProviderNameShort, 0);
    }

    public sealed class FilteredAdSettings : AdSegment
    {
        [Designer] public bool unlimited { get; private set; }
        [Designer] public Expression cooldownTimeExp { get; private set; } = new();
        [Designer] public Expression poolSizeExp { get; private set; } = new();
    }

    /// <summary>A tag with a number of videos a day.</summary>
    public sealed class AdTagSettings
    {
        [Designer] public string tag { get; private set; } = "";
        [Designer] public bool unlimited { get; private set; }
        [Designer] public int showsPerDay { get; private set; } = 3;

        public int showsLeft { get => unlimited ? int.MaxValue : field; internal set; }

        internal void Refill() => showsLeft = showsPerDay;

        internal void Charge() => showsLeft--;
    }
}
