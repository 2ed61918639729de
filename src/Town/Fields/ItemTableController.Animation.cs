/*
 * Moves one product of the table at a time, with a random pause before each. UpdateTable calls
 * AnimStart, which runs a single routine at most, and OnDisable calls AnimStop. In each round the
 * routine waits, lets TakeNext choose a place and note its pose, moves it through Pose and puts it
 * back with ResetDrop. It ends by itself when no drop is left or no place shows a product.
 */
namespace Tervik.Town.Fields;

// Now and then a product draws attention to itself.
partial class ItemTableController
{
    public enum AnimationType { None, Shaking, Jumping, Pulsing }

    const float JumpSpeed = 1.1f, ShakeReach = 0.01f, PulseSize = 0.1f;

    static readonly FloatPair pause = new(1.5f, 3);
    /// <summary>
    /// Begins and ends at zero, as the stretch does at one, so a jump starts and lands in the
    /// resting pose.
    /// </summary>
    static readonly Vector3[] jump = [new(), new(), new(0, 0.1f, 0), new(0, 0.12f, 0), new(0, 0.09f, 0), new(), new()];

    static readonly Vector3[] stretch =
        [new(1), new(1.05f, 0.95f, 1), new(0.95f, 1.05f, 1), new(0.99f, 1.01f, 1), new(1), new(0.99f, 1.01f, 1), new(0.95f, 1.05f, 1), new(0.93f, 1.1f, 1), new(1.08f, 0.92f, 1), new(1)];

    [Designer] AnimationType Animation;
    Routine? AnimRoutine;
    int DropIndex;

    /// <summary>What moves now, and how it stood before.</summary>
    (Transform Place, Vector3 Position, Vector3 Scale)? moved;

    void AnimStart()
    {
        if (Animation == AnimationType.None || AnimRoutine != null || !Data!.GotDrop() || !IsActive)
            return;
        // TakeNext steps on before it looks, so with several places the second is tried first.
        DropIndex = 0;
        AnimRoutine = Run(Animate());
    }

    void AnimStop()
    {
        // The routine may be stopped halfway through a move, and would then leave the product
        // shifted or swollen.
        ResetDrop();
        this.StopCoroutine(ref AnimRoutine);
    }

    IEnumerator Animate()
    {
        // The five random offsets are drawn once and serve every shake until the routine ends.
        var shake = Array.ConvertAll(new int[5], _ => new Vector3(Chance.Range(-ShakeReach, ShakeReach), Chance.Range(-ShakeReach, ShakeReach), 0));
        while (Data!.GotDrop())
        {
            yield return Wait.Seconds(pause.GetRandom());
            if (!TakeNext())
                break;
            // A part runs from 0 to 1, in one second or, for a jump, in 1 / 1.1, about 0.91
            // seconds. The place may be destroyed meanwhile, so that is checked before each frame.
            for (var part = 0f; part < 1 && moved is { } one && one.Place.IsAlive(); part += Time.Delta * (Animation == AnimationType.Jumping ? JumpSpeed : 1))
            {
                Pose(one, part, shake);
                yield return null;
            }
            ResetDrop();
        }
        // AnimStart refuses while this is set, so clearing it lets the next drop start a new
        // routine.
        AnimRoutine = null;
    }

    void Pose((Transform Place, Vector3 Position, Vector3 Scale) one, float part, Vector3[] shake)
    {
        // Rises from 0 to 1 at the middle and back, so shaking fades in and out, and a pulse
        // reaches 1.1 times the size halfway.
        var swell = MathF.Sin(MathF.PI * part);
        if (Animation == AnimationType.Jumping)
            (one.Place.LocalPosition, one.Place.LocalScale) = (one.Position + jump.Lerp(part), one.Scale * stretch.Lerp(part));
        else if (Animation == AnimationType.Shaking)
            one.Place.LocalPosition = one.Position + shake.Lerp(part) * swell;
        else
            one.Place.LocalScale = one.Scale * (1 + PulseSize * swell);
    }

    bool TakeNext()
    {
        // At most one round over the places, so a table whose places are all empty ends the search
        // instead of looping forever.
        for (var tries = 0; tries < icons.Count && Data!.GotDrop(); tries++)
        {
            DropIndex = (DropIndex + 1) % icons.Count;
            if (icons[DropIndex] is not { Drop: not null, Transform: var place })
                continue;
            // Noted only now, after the pause, since a new picture may have changed the scale in
            // the meantime.
            moved = (place, place.LocalPosition, place.LocalScale);
            return true;
        }
        return false;
    }

    void ResetDrop()
    {
        if (moved is { } one && one.Place.IsAlive())
            (one.Place.LocalPosition, one.Place.LocalScale) = (one.Position, one.Scale);
        moved = null;
    }
}
