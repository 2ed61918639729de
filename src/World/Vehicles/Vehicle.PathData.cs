namespace Tervik.World.Vehicles;

public partial class Vehicle
{
    /// <summary>A path made ready for driving.</summary>
    public sealed class PathData
    {
        readonly Spline spline;

        /// <param name="nodes">One at the least.</param>
        public PathData(Transform[] nodes)
        {
            spline = new(Array.ConvertAll(nodes.Length > 1 ? nodes : [nodes[0], nodes[0]], node => node.Position));
            Rotation = new Quaternion[Path.Count];
            for (var i = 0; i < Rotation.Length; i++)
            {
                var along = (float)i / (Rotation.Length - 1) * nodes.Length;
                var node = Math.Min((int)along, nodes.Length - 1);
                Rotation[i] = Interp(nodes[node], nodes[Math.Min(node + 1, nodes.Length - 1)], along - node);
            }
            CalculateLength(skipEdges: true);
        }

        /// <param name="bezierPass">Whether the path leads through all points, or the first and the last only give its direction there.</param>
        public PathData(Vector3[] points, bool bezierPass)
        {
            spline = bezierPass ? new(points) : Spline.FromControls(points);
            Rotation = [.. Path.Select(_ => Quaternion.Identity)];
            CalculateLength(bezierPass);
        }

        /// <summary>The points on the way, with one more at either end that only gives the direction there.</summary>
        public IReadOnlyList<Vector3> Path => spline.Controls;

        /// <summary>How the path is turned at each of them.</summary>
        public Quaternion[] Rotation { get; }

        public float Length { get; private set; }

        /// <summary>Whether it is the way in, driven backwards.</summary>
        public bool IsReversed { get; init; }

        public Vector3 GetAtPos(float position) => spline.At(position);

        public void CalculateLength(bool skipEdges)
        {
            var skipped = skipEdges ? 1 : 0;
            Length = 0;
            for (var i = 1 + skipped; i < Path.Count - skipped; i++)
                Length += Vector3.Distance(Path[i - 1], Path[i]);
        }

        /// <summary>Turns all of it about the vertical, in degrees.</summary>
        public void Rotate(float angle)
        {
            var turn = Angles.ToRotation(new(0, angle, 0));
            for (var i = 0; i < Rotation.Length; i++)
                Rotation[i] = turn * Rotation[i];
        }

        internal Quaternion GetRotationAt(float position)
        {
            var along = position * Rotation.Length;
            var index = Math.Clamp((int)along, 0, Rotation.Length - 1);
            return Interp(Rotation[index], Rotation[Math.Min(index + 1, Rotation.Length - 1)], along - index);
        }
    }
}
