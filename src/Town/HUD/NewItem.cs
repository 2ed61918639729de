/*
 * Fills the item drop window with a new strawberry, then opens it.
 */
namespace Tervik.Town.HUD;

sealed class NewItem : Showcase
{
    public override void Open()
    {
        ItemDropInterface.instance!.Show(ItemDatabase.Instance["strawberry"]!, isNew: true);
        ItemDropInterface.instance.Open();
    }
}
