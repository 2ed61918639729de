/*
 * Plays a sound and moves the camera as soon as a zone is unlocked, then leaves the rest to a
 * coroutine that throws confetti and afterwards pumps the area's map objects from the centre
 * outwards.
 */
namespace Tervik.Town.Land;

/// <summary>Celebrates new land: the view goes there, confetti flies, and a wave runs through its woods.</summary>
public sealed class OpeningFeast : Component
{
    const int Bursts = 9;

    /// <summary>Units a second.</summary>
    const float WaveSpeed = 9;

    protected override void OnEnable() => Area.OnZoneUnlock += Begin;

    protected override void OnDisable() => Area.OnZoneUnlock -= Begin;

    void Begin(Area area)
    {
        AudioController.Play("congrats", 1);
        GameCamera.Instance.Show(area.Center, 0, false);
        Run(Celebrate(area));
    }

    static IEnumerator Celebrate(Area area)
    {
        // A thing that covers several nodes is found once for each, so without Distinct it would
        // pump repeatedly. The order by distance lets a single growing reach serve the whole loop.
        var waiting = area.Nodes.Select(node => node.GetObject()).OfType<MapObject>().Distinct()
            .OrderBy(thing => Vector3.Distance(thing.Transform.Position, area.Center)).ToList();
        var pause = Wait.Seconds(0.1f);
        for (var burst = 0; burst < Bursts; burst++)
        {
            Effects.Play(area.ZoneBorder.GetRandomPoint(yAsZero: true), "Confetti");
            yield return pause;
        }
        var reach = 0f;
        foreach (var thing in waiting)
        {
            // A thing 4.5 units away is reached after about half a second. One that is destroyed
            // meanwhile ends the wait and is skipped.
            while (thing.IsAlive() && Vector3.Distance(thing.Transform.Position, area.Center) > reach)
            {
                yield return null;
                reach += WaveSpeed * Time.Delta;
            }
            if (thing.IsAlive())
                thing.Pump();
        }
    }
}
