namespace Tervik.Town.Railway;

/// <summary>Lays track along a path, and a bridge where there is no land.</summary>
[Needs<Scatter>]
public sealed class Rails : Component
{
    /// <summary>How many points tell how long a part of the path is.</summary>
    const int Samples = 2000;

    [Designer] BezierPath path = null!;
    [Designer] Model track = null!;
    [Designer] Model bridge = null!;

    /// <summary>The length of a piece.</summary>
    [Designer(Min = 0.1)] float step = 1;

    protected override void OnWake() => Map.OnGridInitialized += Lay;

    protected override void OnDestroy() => Map.OnGridInitialized -= Lay;

    void Lay(Vector3 center, int width, int depth)
    {
        var (way, coast) = (new Vehicle.PathData(path.Nodes), new Coast(Map.Instance));
        var (last, left) = (way.GetAtPos(0), 0f);
        for (var i = 1; i <= Samples; i++)
        {
            var next = way.GetAtPos((float)i / Samples);
            left += Vector3.Distance(last, next);
            if (left >= step)
            {
                Put(coast.Beyond(next) > -0.5f ? bridge : track, next, next - last);
                left -= step;
            }
            last = next;
        }
    }

    void Put(Model model, Vector3 place, Vector3 ahead) =>
        Get<Scatter>()!.Add(model, Matrix4x4.CreateRotationY(MathF.Atan2(ahead.X, ahead.Z)) * Matrix4x4.CreateTranslation(place), Color.White);
}
