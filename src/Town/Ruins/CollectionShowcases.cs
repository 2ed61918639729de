/*
 * Opens the windows for collections, decorations and ruins, arranging beforehand what two of them
 * need.
 */
namespace Tervik.Town.Ruins;

sealed class CollectionWindow : Showcase
{
    public override void Open() =>
        GUIManager.GetWindow<UICollections>()!.Open(EntityLaboratory.Current!);
}

sealed class MonumentHint : Showcase
{
    public override void Open()
    {
        // Takes a decoration that already stands, or else creates one for the hint to describe.
        var monument = PlayerEntities.Current.GetEntities().OfType<EntityCollectionDecor>().FirstOrDefault()
            ?? (EntityCollectionDecor)EntityBase.Create(EntityDatabase.Instance["monument-bread"], new(5.5f, 0, 0.5f))!;
        monument.ViewObjectCreate();
        GUIManager.GetWindow<UICollectionDecorHint>()!.Appear(monument);
    }
}

sealed class ResearchWindow : Showcase
{
    public override void Open()
    {
        // Only ever raises the level: 5 becomes 12, 20 stays.
        Player.Current.level = Math.Max(Player.Current.level, 12);
        GUIManager.GetWindow<UIRuins>()!.Open(PlayerEntities.Current.GetEntity<EntityRuins>()!);
    }
}
