namespace Tervik.Town.Lessons;

/// <summary>Stands on the land that the player has just opened, where trees hide it least, and wakes what lies in it.</summary>
public sealed class FreshLand : Component
{
    /// <summary>So far towards the player a tree would stand before it.</summary>
    const int Outlook = 5;

    protected override void OnEnable() => Area.OnZoneUnlock += Appear;

    protected override void OnDisable() => Area.OnZoneUnlock -= Appear;

    void Appear(Area area)
    {
        var free = area.Nodes.Where(node => node.Count == 0).MaxBy(Openness);
        Transform.Position = free?.WorldPosition ?? area.Center;
        foreach (var child in Transform.Children)
            child.SceneObject.IsOn = true;
    }

    static int Openness(Node node)
    {
        var free = 0;
        for (var x = -1; x < Outlook; x++)
            for (var z = -1; z < Outlook; z++)
                if (Map.Instance[node.WorldPosition + new Vector3(x, 0, z)] is { Count: 0 })
                    free++;
        return free;
    }
}
