namespace Tervik.Town.Animals;

/// <summary>Picks on the ground until the player taps nearby; then it flies away, and comes back when all is quiet.</summary>
[Needs<Animator>]
public sealed class ShyBird : Component
{
    /// <summary>A tap so near scares it.</summary>
    const float Fright = 2.6f;

    /// <summary>How far away it flies, and how high.</summary>
    static readonly Vector3 away = new(-9, 8, -9);

    [Designer(Names = typeof(AudioClip))] string voice = "";

    /// <summary>Seconds until it dares to come back.</summary>
    [Designer] float absence = 18;

    Vector3 home;
    bool isAway;

    protected override void OnEnable() => GameCamera.OnClick += Listen;
    protected override void OnDisable() => GameCamera.OnClick -= Listen;
    protected override void OnStart() => home = Transform.Position;

    void Listen(bool isAllowed)
    {
        if (isAway || Vector3.Distance(GameCamera.PointMouse(), home) > Fright)
            return;
        isAway = true;
        AudioController.Play(voice, 0.5f);
        Run(Flee());
    }

    IEnumerator Flee()
    {
        var animator = Get<Animator>()!;
        var target = home + away + new Vector3(Chance.Range(-4f, 4f), 0, Chance.Range(-4f, 4f));
        yield return Wait.Seconds(Chance.Range(0, 0.25f));
        animator.Play("Fly");
        yield return Fly(home, target, 2.2f);
        yield return Wait.Seconds(absence + Chance.Range(0f, 6f));
        yield return Fly(target, home, 2.8f);
        animator.Play("Pick");
        isAway = false;
    }

    IEnumerator Fly(Vector3 from, Vector3 to, float duration)
    {
        var way = to - from;
        Transform.LocalAngles = new(0, MathF.Atan2(way.X, way.Z) * 180 / MathF.PI, 0);
        for (var t = 0f; t < 1; t += Time.Delta / duration)
        {
            // Up at once, and down at last.
            var height = way.Y > 0 ? 1 - (1 - t) * (1 - t) : t * t;
            Transform.Position = from + way * new Vector3(t, height, t);
            yield return null;
        }
        Transform.Position = to;
    }
}
