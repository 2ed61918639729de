namespace Tervik.Town.Landscape;

/// <summary>The land around the map down to the sea: cliffs with grass hanging over them, beaches between, and the water.</summary>
sealed class Shore(Coast coast, Transform parent)
{
    /// <summary>How far the water lies below the land.</summary>
    public const float SeaLevel = -0.75f;

    /// <summary>How far from the shore the water still tells how near it is.</summary>
    const float Shallows = 8;

    /// <summary>The way down from the edge of the land: how far out and how low each step ends, 1 being the water's height, and in which colour.</summary>
    static readonly Step[] cliff =
    [
        new(0.1f, 0.2f, "#7FB548"), new(0.02f, 0.26f, "#6B4A35"), new(0.2f, 0.55f, "#B98556"), new(0.24f, 0.6f, "#C99563"), new(0.4f, 0.95f, "#9A6745"), new(0.75f, 1.8f, "#7C7370"),
    ];

    /// <summary>Waves have darkened the lower part.</summary>
    static readonly Step[] beach =
    [
        new(1.3f, 0.16f, "#E6C994"), new(2.7f, 0.5f, "#E0C18C"), new(3.45f, 0.73f, "#DDBD87"), new(3.55f, 0.76f, "#C39F6E"), new(4.5f, 1.06f, "#B48F60"), new(7, 1.7f, "#B99A6C"),
    ];

    /// <summary>As it lies dry.</summary>
    public static Color Sand { get; } = Color.Parse("#E6C994");

    /// <summary>A road that crosses a beach.</summary>
    public static Color PackedSand { get; } = Color.Parse("#D9BC8B");

    /// <summary>The sea from the shore to the horizon.</summary>
    static readonly (float Out, Color Color)[] water =
    [
        (-1, Color.Parse("#8FE6D6")), (0, Color.Parse("#84E2D4")), (1, Color.Parse("#62D2CF")), (2.5f, Color.Parse("#45BDCB")), (5, Color.Parse("#35A6C6")), (9, Color.Parse("#2B8FBD")),
        (18, Color.Parse("#2680B3")), (45, Color.Parse("#2376AB")), (170, Color.Parse("#2376AB")),
    ];

    /// <summary>Around the map's own corners, the border points of its cells.</summary>
    public void Lay(IReadOnlyList<Vector3> border, Turf turf, Patchwork land)
    {
        var sea = new Patchwork("Sea");
        var last = new Section(coast, border[^1]);
        foreach (var point in border)
        {
            var next = new Section(coast, point);
            LayWilds(last, next, turf);
            LaySlope(last, next, land);
            LaySea(last, next, sea);
            last = next;
        }
        sea.Show(parent, isWater: true);
    }

    static void LayWilds(Section left, Section right, Turf turf)
    {
        var rings = (int)MathF.Ceiling(MathF.Max(left.Width, right.Width) / 1.2f);
        for (var i = 0; i < rings; i++)
            turf.Add([left.Inland(i, rings), left.Inland(i + 1, rings), right.Inland(i + 1, rings), right.Inland(i, rings)]);
    }

    /// <summary>Cliffs lie in bands of colour, and sand gets darker towards the water.</summary>
    static void LaySlope(Section left, Section right, Patchwork land)
    {
        var flatness = (left.Flatness + right.Flatness) / 2;
        for (var i = 0; i < cliff.Length; i++)
            land.Add(
                [left.Slope(i), left.Slope(i + 1), right.Slope(i + 1), right.Slope(i)],
                [left.Paint(i, i), left.Paint(i, i + 1), right.Paint(i, i + 1), right.Paint(i, i)],
                flatness);
    }

    static void LaySea(Section left, Section right, Patchwork sea)
    {
        for (var i = 1; i < water.Length; i++)
        {
            var (near, far) = (Tell(water[i - 1]), Tell(water[i]));
            sea.Add([left.Sea(water[i - 1].Out), left.Sea(water[i].Out), right.Sea(water[i].Out), right.Sea(water[i - 1].Out)], [near, far, far, near]);
        }
    }

    /// <summary>The water's alpha is how near the shore is.</summary>
    static Color Tell((float Out, Color Color) water) => water.Color.WithAlpha(1 - Math.Clamp((water.Out + 1) / Shallows, 0, 1));

    readonly record struct Step(float Out, float Depth, string Paint)
    {
        public Color Color { get; } = Color.Parse(Paint);
    }

    /// <summary>A line from the border of the map over the coast into the sea.</summary>
    sealed class Section
    {
        readonly Vector3 start, end, way;
        readonly float roughness;

        public Section(Coast coast, Vector3 border)
        {
            way = Vector3.Normalize((border - coast.Center).SetY(0));
            // A little below the map, so that no gap shows between them.
            start = border - 0.05f * way - 0.002f * Vector3.UnitY;
            end = coast.Center + way * coast.Reach(way);
            Flatness = coast.Flatness(way);
            roughness = Noise.Dice((int)(border.X * 2), (int)(border.Z * 2)) - 0.5f;
        }

        public float Flatness { get; }
        public float Width => Vector3.Distance(start, end);

        /// <summary>The last rings follow the edge of the sand.</summary>
        public Vector3 Inland(int ring, int rings)
        {
            var dunes = Math.Clamp(Coast.Dunes * Flatness / Width, 0, 0.8f);
            var sandy = Math.Min(rings - 1, 4);
            var part = ring <= rings - sandy ? (1 - dunes) * ring / (rings - sandy) : 1 - dunes * (rings - ring) / sandy;
            return Vector3.Lerp(start, end, part);
        }

        public Vector3 Slope(int step)
        {
            if (step == 0)
                return end;
            var (steep, flat) = (cliff[step - 1], beach[step - 1]);
            var rough = roughness * (1 - Flatness);
            return end + way * (float.Lerp(steep.Out, flat.Out, Flatness) + (step > 2 ? 0.3f : 0) * rough)
                + SeaLevel * Vector3.UnitY * (float.Lerp(steep.Depth, flat.Depth, Flatness) + (step < 3 ? 0.17f : 0.08f) * rough);
        }

        /// <summary>The colour at one end of a band. Where a cliff turns into a beach, sand has been blown over its bands.</summary>
        public Color Paint(int band, int step) =>
            Color.Lerp(cliff[band].Color, step == 0 ? Sand : beach[step - 1].Color, Coast.Sandiness(Flatness));

        public Vector3 Sea(float beyond) => (end + way * (Coast.Strand(Flatness) + beyond)).SetY(SeaLevel);
    }
}
