/*
 * Defines the tags that name the kinds of rewards, as strings wrapped in a CustomEnum, and lists
 * them in Values and Names.
 */
namespace Tervik.Town.Ruins;

/// <summary>The kinds of things that lie in ruins.</summary>
public class RuinRewardPackTag : CustomEnum<string>
{
    public static readonly RuinRewardPackTag exp = new("exp");
    public static readonly RuinRewardPackTag coin = new("coin");
    public static readonly RuinRewardPackTag areaTools = new("areaTools");
    public static readonly RuinRewardPackTag storageTools = new("storageTools");
    public static readonly RuinRewardPackTag ruby = new("ruby");
    public static readonly RuinRewardPackTag chip = new("chip");
    public static readonly RuinRewardPackTag dino = new("dino");
    public static readonly RuinRewardPackTag treasure = new("treasure");
    public static readonly RuinRewardPackTag venera = new("venera");
    public static readonly RuinRewardPackTag pegas = new("pegas");
    public static readonly RuinRewardPackTag cannon = new("cannon");
    public static readonly RuinRewardPackTag megalodon = new("megalodon");

    public RuinRewardPackTag() { }

    public RuinRewardPackTag(string value) : base(value) { }

    /// <summary>
    /// Static initializers run from top to bottom, so this has to stay below the tags, or it would
    /// hold nulls. A new tag doesn't get in here by itself; it has to be added by hand.
    /// </summary>
    public static RuinRewardPackTag[] Values { get; } = [exp, coin, areaTools, storageTools, ruby, chip, dino, treasure, venera, pegas, cannon, megalodon];

    /// <summary>
    /// Made from Values, and therefore below it and in the same order.
    /// </summary>
    public static string[] Names { get; } = Array.ConvertAll(Values, tag => tag.Value!);
}
