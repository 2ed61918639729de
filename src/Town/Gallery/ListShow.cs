namespace Tervik.Town.Gallery;

/// <summary>Fills the list beside it with numbered rows.</summary>
[Needs<PooledScrollPanel>]
public sealed class ListShow : Component
{
    [Designer] int count = 300;

    protected override void OnStart() => Get<PooledScrollPanel>()!.Set(Enumerable.Range(1, count).Select(number => $"{number}").ToList(), true);
}
