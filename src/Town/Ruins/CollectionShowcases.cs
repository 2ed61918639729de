namespace Tervik.Town.Ruins;

sealed class CollectionWindow : Showcase
{
    public override void Open() =>
        GUIManager.GetWindow<UICollections>()!.Open(new SampleLaboratory());

    /// <summary>Knows half of all pieces.</summary>
    sealed class SampleLaboratory : EntityBase, ILaboratory
    {
        public int CollectedItemsCount => 2;
        public bool IsCollected(ItemData piece) => piece.ID % 2 == 0;
        public bool IsCollected(EntityData decor) => false;
        public void AddCollectionsDecor(int decorId) { }
        public IEnumerable<EntityData> SourcesOf(EntityCollectionDecor decor) => [];
    }
}

sealed class MonumentHint : Showcase
{
    public override void Open()
    {
        var monument = PlayerEntities.Current.GetEntities().OfType<EntityCollectionDecor>().FirstOrDefault()
            ?? (EntityCollectionDecor)EntityBase.Create(EntityDatabase.Instance["monument-bread"], new(5.5f, 0, 0.5f))!;
        monument.ViewObjectCreate();
        GUIManager.GetWindow<UICollectionDecorHint>()!.Init(monument);
    }
}
