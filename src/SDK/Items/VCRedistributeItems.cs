namespace Tervik.SDK.Items;

/// <summary>Sorts the goods of older saved games anew, after a version that moved some to another storage.</summary>
public sealed class VCRedistributeItems : VCReactor<VCPackBase>
{
    protected override void ApplyPack(Player player, VCPackBase pack) => player.Items()!.RedistributeItems();
}
