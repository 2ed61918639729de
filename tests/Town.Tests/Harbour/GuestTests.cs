/*
 * Visits a friend's town and taps the harbour, its crates, the station and its carriages, then
 * compares the player's stock with a count taken before the visit. Tap moves the camera to each
 * place first, so that the place has a pixel to click.
 */
namespace Tervik.Town.Tests.Harbour;

public class GuestTests : TownRun
{
    [Fact]
    public void Guests_see_ship_and_train_but_neither_fill_nor_empty_anything()
    {
        Enter();
        WindowBase.CanOpenGlobal += window => window is UIDialog or UIProgressInterface;
        Player.Current.level = 16;
        // With 200 more of each item in stock, a delivery by mistake would show as a lower count.
        foreach (var item in ItemDatabase.Instance)
            PlayerItems.Current.AddItem(item.ID, 200, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        // Some quests are done with that.
        Play(10);
        var goods = Goods();
        Players.LoadFriend("bot_friend", "Olga");
        Play(5);
        var port = (EntityPort)PlayerEntities.Active.GetEntity("harbour")!;
        // Repairs only the friend's harbour; the last assertion checks that the player's own is
        // still unrepaired after the return.
        port.IsRepaired = true;
        Play(20);
        Assert.Equal(3, port.Requests.Length);
        Assert.True(port.Ship!.Available);
        var station = (EntityExportParts)PlayerEntities.Active.GetEntity("railway")!;
        Assert.True(station.IsVehicleAvailible);
        Tap(port.ViewObjectWorldPosition);
        foreach (var crate in port.GetViewComponentsInChildren<PortBox>()!)
            Tap(crate.Transform.Position + new Vector3(0, 0.4f, 0));
        Tap(station.ViewObjectWorldPosition + Vector3.UnitY);
        foreach (var carriage in station.GetViewComponentsInChildren<Carriage>()!)
            Tap(carriage.Transform.Position + new Vector3(0, 0.5f, 0));
        Assert.Equal(goods, Goods());
        Players.ReturnHome(check: true);
        Play(2);
        Assert.False(((EntityPort)PlayerEntities.Current.GetEntity("harbour")!).IsRepaired);
    }

    static List<double> Goods() => [.. ItemDatabase.Instance.Select(item => PlayerItems.Current.ItemCount(item.ID))];

    void Tap(Vector3 place)
    {
        GameCamera.Instance.ShowInstant(place, false);
        Play(0.1);
        Click(PixelOf(place));
        Play(0.3);
    }
}
