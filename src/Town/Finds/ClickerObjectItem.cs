namespace Tervik.Town.Finds;

/// <summary>Something to pick up, such as a mushroom.</summary>
public sealed class ClickerObjectItem : ClickerObject
{
    [Designer] Item drop = null!;

    protected override Item Gift => drop;

    protected override void OnCollected()
    {
        PlayerItems.Current.AddItem(drop.id, drop.Count, SceneObject, ProcessMethod.NoCheck, DisplayType.Normal);
        base.OnCollected();
    }
}
