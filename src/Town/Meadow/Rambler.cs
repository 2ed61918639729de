namespace Tervik.Town.Meadow;

/// <summary>Somebody who walks from place to place and rests in between.</summary>
public sealed class Rambler : Component
{
    /// <summary>Visited in turn and back again; without any, it strolls about where it began.</summary>
    [Designer] List<Vector3> stops = [];

    /// <summary>How far it strolls.</summary>
    [Designer] float range = 1.5f;

    /// <summary>The shortest and the longest rest, in seconds.</summary>
    [Designer] Vector2 rest = new(2, 7);

    protected override void OnStart() => Run(Live());

    IEnumerator Live()
    {
        var (agent, animator, home) = (Get<WalkAgent>()!, Get<Animator>()!, Transform.Position);
        var pause = Wait.Seconds(0);
        for (var next = 0; ; next++)
        {
            animator.CrossFade("Idle", 0.25f);
            pause.Seconds = Chance.Range(rest.X, rest.Y);
            yield return pause;
            agent.SetDestination(stops.Count > 0 ? stops[next % stops.Count] : home + range * new Vector3(Chance.Range(-1f, 1f), 0, Chance.Range(-1f, 1f)));
            animator.SetFloat("random", Chance.Range(0f, 1f));
            animator.CrossFade("Move", 0.25f);
            while (agent.HasPath)
                yield return null;
        }
    }
}
