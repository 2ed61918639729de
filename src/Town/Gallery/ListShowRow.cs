/*
 * Writes its row's Data, which must be a string, into the label.
 */
namespace Tervik.Town.Gallery;

public sealed class ListShowRow : PooledScrollPanelItem
{
    [Designer] Text label = null!;

    public override void OnShow() => label.Value = (string)Data!;
}
