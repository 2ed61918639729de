/*
 * Notes each load call in Told and can be told to throw on load or save, so a test can see in
 * which order the component is called and what happens when it fails.
 */
namespace Tervik.SDK.Tests.Players;

/// <summary>A stored component that tells what happens to it.</summary>
[PlayerStoredOptional]
sealed class Purse : PlayerStored<Purse>
{
    public const string NameShort = "purse";
    public const string NameFull = "Purse";

    public int Coins { get; set; }
    public bool FailsToLoad { get; set; }
    public bool FailsToSave { get; set; }
    public List<string> Told { get; } = [];

    public override JsonObject? Serialize() =>
        FailsToSave ? throw new InvalidOperationException("torn") : new() { ["c"] = Coins };

    public override void BeforeDeserialize(JsonObject? data) => Told.Add($"before {data?.ToJsonString()}");

    public override void Deserialize(JsonObject? data)
    {
        // Noted before the throw, so a failed load shows up in Told too.
        Told.Add($"load {data?.ToJsonString()}");
        if (FailsToLoad)
            throw new InvalidOperationException("stuck");
        Coins = data.Get("c", 10);
    }
}
