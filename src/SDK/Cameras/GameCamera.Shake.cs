namespace Tervik.SDK.Cameras;

// Heavy things make the view tremble.
partial class GameCamera
{
    /// <summary>Seconds for which a hard shake stays at one place.</summary>
    const float JoltDuration = 0.06f;

    Vector3 shakeOffset;

    /// <summary>What is in the camera's position now.</summary>
    Vector3 shownShake;
    Routine? shakeRoutine;

    /// <summary>Jolts the view about, by up to some units.</summary>
    public void ShakeUniform(float _force, float _duration)
    {
        ShakeStop();
        routines.StartCoroutine(ShakeUniformRoutine(_force, _duration), ref shakeRoutine);
    }

    /// <summary>Sways softly; the force is its speed.</summary>
    public void ShakePerlin(float _force, float _duration)
    {
        ShakeStop();
        routines.StartCoroutine(ShakePerlinRoutine(_force, _duration), ref shakeRoutine);
    }

    public void ShakeStop()
    {
        routines.StopCoroutine(ref shakeRoutine);
        shakeOffset = Vector3.Zero;
    }

    IEnumerator ShakeUniformRoutine(float force, float duration)
    {
        for (var end = Time.Now + duration; Time.Now < end;)
        {
            var (y, x) = MathF.SinCos(Chance.Range(0, MathF.Tau));
            shakeOffset = new Vector3(x, y, 0) * force;
            yield return Wait.Seconds(JoltDuration);
        }
        shakeOffset = Vector3.Zero;
    }

    IEnumerator ShakePerlinRoutine(float force, float duration)
    {
        for (var end = Time.Now + duration; Time.Now < end;)
        {
            var t = (float)Time.Now * force;
            shakeOffset = Vector3.Lerp(shakeOffset, new Vector3(Sway(t), 0, Sway(t + 50)) * 0.05f, Approach(force));
            yield return null;
        }
        while (shakeOffset.LengthSquared() > 0.001f)
        {
            shakeOffset *= 1 - Approach(1);
            yield return null;
        }
        shakeOffset = Vector3.Zero;
    }

    /// <summary>Wanders smoothly between -1 and 1.</summary>
    static float Sway(float t) => (MathF.Sin(2.3f * t) + MathF.Sin(3.7f * t)) / 2;
}
