namespace Tervik.Town.Visitors;

sealed class VisitorWindow : Showcase
{
    public override void Open()
    {
        Player.Current.level = Math.Max(Player.Current.level, 5);
        var customer = EntityCustomer.Customers.First(one => one.Generator != null);
        customer.GiveQuest(null);
        GUIManager.GetWindow<UIMobsInterface>()!.Open(customer);
    }
}
