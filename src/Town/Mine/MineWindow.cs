/*
 * Opens the mine window on the player's first mine, or on one created when there is none, after
 * adding five of each tool.
 */
namespace Tervik.Town.Mine;

sealed class MineWindow : Showcase
{
    public override void Open()
    {
        var mine = PlayerEntities.Current.GetEntities<EntityMine>().FirstOrDefault() ?? (EntityMine)EntityBase.Create(EntityDatabase.Instance["mine"], Vector3.Zero)!;
        foreach (var tool in mine.Settings.Tools)
            PlayerItems.Current.AddItem(tool.Item.ID, 5, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        EntityWindowBase.Open<UIMine>(mine);
    }
}
