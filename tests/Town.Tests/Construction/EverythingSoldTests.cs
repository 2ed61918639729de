/*
 * Takes everything that can be bought at level 30 through being given up, built and opened.
 */
namespace Tervik.Town.Tests.Construction;

public class EverythingSoldTests : TownRun
{
    [Fact]
    public void Everything_that_is_sold_can_be_placed_given_up_built_and_opened()
    {
        Enter();
        Player.Current.level = 30;
        // ToList settles the choice beforehand, as what is placed in the loop could change the
        // answers of Buyable.
        foreach (var sold in EntityDatabase.Instance.Where(data => data.Buyable().Type == CanBuyResult.Success).ToList())
        {
            EntityBuilder.CreateDraggable(sold, takeMoney: true)!.PayDecline();
            Play(0.2);
            var site = EntityBuilder.CreateStatic(sold, new(9, 0, 5), doSnap: true)!;
            Play(0.2);
            site.DoOnSelect();
            Play(2);
            Assert.True(site.IsDestroyed, sold.Name);
        }
    }
}
