namespace Tervik.Town.Meadow;

/// <summary>Scatters trees over a stretch of land, the same way in every run.</summary>
public sealed class Woods : Component
{
    [Designer] List<Model> trees = [];
    [Designer] int count = 10;
    [Designer] int seed = 1;

    /// <summary>From the middle to the edge along x and z.</summary>
    [Designer] Vector2 reach = new(3);

    /// <summary>How near to each other they may stand.</summary>
    [Designer] float distance = 1.1f;

    protected override void OnWake()
    {
        var dice = new Random(seed);
        var planted = new List<Vector3>();
        for (var tries = 20 * count; tries > 0 && planted.Count < count; tries--)
        {
            var place = new Vector3(reach.X * (2 * dice.NextSingle() - 1), 0, reach.Y * (2 * dice.NextSingle() - 1));
            if (planted.Exists(other => Vector3.Distance(other, place) < distance))
                continue;
            planted.Add(place);
            Plant(trees[dice.Next(trees.Count)], place, 360 * dice.NextSingle(), 0.95f + 0.5f * dice.NextSingle());
        }
    }

    void Plant(Model tree, Vector3 place, float turn, float size)
    {
        var planted = new SceneObject(tree.Name, Transform).Add<ModelRenderer>();
        (planted.Transform.LocalPosition, planted.Transform.LocalAngles, planted.Transform.LocalScale) = (place, new(0, turn, 0), new(size));
        planted.Model = tree;
    }
}
