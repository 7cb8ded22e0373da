/*
 * Walks the outlines of a building edge by edge and strews decals along its walls and at its
 * right-angled corners. Decorate makes a GroundEdge of two neighbouring points and hands it to
 * Output, which decides, sizes and places, and adds to the caller's vertices or placements. One
 * generator, seeded from the place, serves all the draws in turn, so a draw added, dropped or
 * moved shifts the decals after it. OnCreate has to prepare both sets before Decorate runs.
 */
namespace Ashmere.Map.Decorators;

using Ashmere.Map.Features;
using Korvane.Sdk.Math;
using RandomModel = Ashmere.Model.RandomModel;

/// <summary>Puts traces of decay along the feet and at the corners of buildings, the same ones at every visit.</summary>
public sealed class ExtrudedStructureDecorator : SceneComponent
{
    /// <summary>Smaller decals become part of one mesh, larger ones objects of their own.</summary>
    public const int BatchingLimit = 100;

    public DecoSet WallGroundDecay { get; set; } = new();
    public DecoSet GroundCorner90Deg { get; set; } = new();

    /// <summary>Runs on a worker thread: it reads only the building and the sets, which nobody changes after the start.</summary>
    public void Decorate(List<MeshVertex> vertices, MapFeature structure, Dictionary<SceneObject, List<GeometryInstantiated>> geometryInstantiated, float probability)
    {
        var random = new RandomModel(structure.PlaceId.GetFnv1aHashCode());
        // Five draws have always been made here, of which two are used: the decals stay where they were.
        int[] starts = [random.Next(20), random.Next(20), random.Next(20), random.Next(20), random.Next(20)];
        // Metres counted since the last decal, separately for walls and corners. Both counts run
        // on over the edges and rings of the building.
        float edgeMeters = starts[1], cornerMeters = starts[4];
        var output = new Output(vertices, geometryInstantiated, random, probability);
        var ground = new Vector3(0, structure.Shape.MinHeight, 0);
        for (var ring = 0; ring < structure.Shape.RingCount; ring++)
        {
            // A copy, so that the reversal leaves the shape's own points as they are.
            var points = structure.Shape.Ring(ring).ToArray();
            // Clockwise, the corners of a house turn right, whichever way its outline was drawn.
            if (Triangulator.SignedArea(points) > 0)
                Array.Reverse(points);
            // The edge that closes the ring comes before the first one, so the first corner has a
            // turn too. A ring needs at least one point.
            var before = new GroundEdge(points[^1], points[0]);
            for (var i = 0; i < points.Length; i++)
            {
                var edge = new GroundEdge(points[i], points[(i + 1) % points.Length]);
                // A wall that follows a cut stays bare as well. Skipped edges draw nothing and add
                // no metres.
                if (!edge.IsTilingArtifactEdge && !before.IsTilingArtifactEdge)
                {
                    // Adding 360 keeps the turn positive across north: from 350 to 80 it is (80 +
                    // 360 - 350) % 360 = 90, a corner, while from 80 to 350 it is 270 and none.
                    var turn = (edge.GlobalAngle + 360 - before.GlobalAngle) % 360;
                    if (turn is > 85 and < 95)
                        output.DecorateCorner(GroundCorner90Deg, edge, ground, ref cornerMeters);
                    // Only the middle half of the wall is used: on 20 metres, from 5 to 15.
                    output.DecorateEdge(WallGroundDecay, edge, 0.25f, 0.75f, ground, ref edgeMeters);
                }

                before = edge;
            }
        }
    }

    protected override void OnCreate()
    {
        WallGroundDecay.Prepare();
        GroundCorner90Deg.Prepare();
    }

    /// <summary>Kinds of decals, and how often and how large they are.</summary>
    [Copied]
    public sealed class DecoSet
    {
        public float ScaleMin { get; set; } = 1;
        public float ScaleMax { get; set; } = 4;
        /// <summary>
        /// Multiplies the random draw that works against a decal, so a larger value makes decals
        /// rarer.
        /// </summary>
        public float NoDecoWeight { get; set; } = 200;
        public float DecoWeightPerMeter { get; set; } = 1;
        /// <summary>
        /// Taken off after the metres are weighted: at a weight of 2 per metre, a value of 10 is
        /// used up after 5 metres.
        /// </summary>
        public float DecoCooloffMeters { get; set; } = 10;
        public float LimitOneDecoPerEdgeMeters { get; set; } = 20;
        public SceneObject[] Elements { get; set; } = [];

        /// <summary>
        /// Runs parallel to Elements: one index serves both, so Elements must not change after
        /// Prepare.
        /// </summary>
        internal Mesh[] Meshes { get; private set; } = [];

        internal void Prepare() => Meshes = [.. Elements.Select(e => e.Get<MeshView>()!.Mesh!)];
    }

    public readonly record struct GeometryInstantiated(Vector3 Position, Quaternion Rotation, float Scale);

    /// <summary>One side of a building's outline on the ground.</summary>
    private readonly struct GroundEdge
    {
        public readonly Vector3 Start, Direction;
        public readonly float Length, GlobalAngle;
        public readonly Quaternion Rotation;

        /// <summary>Runs exactly along an axis: a cut made by the grid of tiles and no wall.</summary>
        public readonly bool IsTilingArtifactEdge;

        public GroundEdge(Vector2 a, Vector2 b)
        {
            Start = new Vector3(a.X, 0, a.Y);
            Direction = new Vector3(b.X - a.X, 0, b.Y - a.Y);
            Length = Direction.Length();
            // Two equal points count as a cut too, so no edge of zero length gets as far as the
            // divisions by Length.
            IsTilingArtifactEdge = a.X == b.X || a.Y == b.Y;
            Rotation = Length == 0 ? Quaternion.Identity : Angles.Look(Direction);
            GlobalAngle = Angles.FromRotation(Rotation).Y;
        }
    }

    private sealed class Output(List<MeshVertex> vertices, Dictionary<SceneObject, List<GeometryInstantiated>> objects, RandomModel random, float probability)
    {
        public void DecorateCorner(DecoSet set, in GroundEdge edge, Vector3 ground, ref float meters)
        {
            if (Decide(set, edge.Length, ref meters) <= 0)
                return;
            // Starts the count anew even if the decal turns out too small below and is left out.
            meters = 0;
            var element = random.Next(set.Elements.Length);
            float scale = DrawScale(set), depth = Depth(set.Meshes[element]);
            // A corner decal may take up half the edge at most: at 6 metres, a depth of 2 and a
            // scale of 4, 8 >= 3 brings the scale down to 1.5. Below ScaleMin it is dropped rather
            // than squeezed further.
            if (depth * scale >= edge.Length * 0.5f)
                scale = edge.Length * 0.5f / depth;
            if (scale >= set.ScaleMin)
                Place(set, element, edge.Start + ground, edge.Rotation, scale);
        }

        public void DecorateEdge(DecoSet set, in GroundEdge edge, float minAlign, float maxAlign, Vector3 ground, ref float meters)
        {
            var wanted = Decide(set, edge.Length, ref meters);
            if (wanted < 1)
                return;
            // One decal for each full stretch of the limit and one more: 45 metres at a limit of
            // 20 allow 3, however many are wanted.
            var count = Math.Min(wanted, (int)(edge.Length / set.LimitOneDecoPerEdgeMeters) + 1);
            // Each decal gets a section of its own, so they don't overlap: two between 0.25 and
            // 0.75 get 0.25 to 0.5 and 0.5 to 0.75.
            var step = (maxAlign - minAlign) / count;
            for (var at = minAlign; at < maxAlign; at += step)
                PlaceAlong(set, edge, at, at + step, ground);
            meters = 0;
        }

        /// <summary>The farther since the last decal, the likelier the next; 0 or less is none.</summary>
        private int Decide(DecoSet set, float length, ref float meters)
        {
            // Leaves before the draw and the count, so an empty set changes neither.
            if (set.Elements.Length == 0)
                return 0;
            meters += length;
            var chance = random.Next();
            // With the default set, 110 metres and a chance of 0.3 give 110 - 10 - 60 = 40, and a
            // probability of 0.5 makes that 20. After 50 metres the same chance gives -20, so no
            // decal.
            var weight = (FixedPoint)(meters * set.DecoWeightPerMeter - set.DecoCooloffMeters) - chance * (FixedPoint)set.NoDecoWeight;
            return (int)((FixedPoint)probability * weight);
        }

        private void PlaceAlong(DecoSet set, in GroundEdge edge, float low, float high, Vector3 ground)
        {
            var element = random.Next(set.Elements.Length);
            var mesh = set.Meshes[element];
            float scale = DrawScale(set), room = (high - low) * edge.Length, depth = Depth(mesh);
            if (depth * scale >= room)
                scale = room / depth;
            if (scale < set.ScaleMin)
                return;
            var middle = (mesh.Min.Z + mesh.Max.Z) / 2;
            // Chance shares out the room that the decal leaves free. Low is a fraction of the
            // edge, so the metres are divided by its length first: 20 metres, low 0.25, room 10,
            // depth 2, scale 2 and a draw of 0.5 give (3 + 2) / 20 + 0.25 = 0.5 for a mesh centred
            // on its origin.
            var along = ((room - depth * scale) * (float)random.Next() + scale * (depth / 2 - middle)) / edge.Length + low;
            Place(set, element, edge.Direction * along + edge.Start + ground, edge.Rotation * Angles.ToRotation(0, 180), scale);
        }

        private float DrawScale(DecoSet set) => set.ScaleMin + (float)random.Next() * (set.ScaleMax - set.ScaleMin);

        private static float Depth(Mesh mesh) => mesh.Max.Z - mesh.Min.Z;

        private void Place(DecoSet set, int element, Vector3 position, Quaternion rotation, float scale)
        {
            var mesh = set.Meshes[element];
            // Large meshes are only noted under their template, so that their vertices are not
            // copied for each decal.
            if (mesh.Vertices.Length >= BatchingLimit)
            {
                var template = set.Elements[element];
                if (!objects.TryGetValue(template, out var placements))
                    objects.Add(template, placements = []);
                placements.Add(new GeometryInstantiated(position, rotation, scale));
                return;
            }

            foreach (var vertex in mesh.Vertices)
            {
                // The scale is the same on all axes, so the normal needs only the rotation and
                // keeps its length.
                vertices.Add(vertex with
                {
                    Position = Vector3.Transform(vertex.Position * scale, rotation) + position,
                    Normal = Vector3.Transform(vertex.Normal, rotation),
                });
            }
        }
    }
}
