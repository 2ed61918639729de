/*
 * Shows the order window on the first board, with the player at level 6 or above; OrderWait then
 * rejects the order in place 0, so its timer shows.
 */
namespace Tervik.Town.Orders;

sealed class OrderWindow : Showcase
{
    public override void Open()
    {
        Player.Current.level = Math.Max(Player.Current.level, 6);
        GUIManager.GetWindow<UIOrdersInterface>()!.Open(Board);
    }

    internal static EntityBoard Board => PlayerEntities.Current.GetEntities().OfType<EntityBoard>().First();
}

sealed class OrderWait : Showcase
{
    public override void Open()
    {
        new OrderWindow().Open();
        var order = OrderWindow.Board.Tasks[0]!;
        OrderWindow.Board.TryRejectQuest(order);
        UIOrdersInterface.Instance!.Refresh(order);
    }
}
