using System.Numerics;
using Ashmere.Map.Data;

namespace Ashmere.Map.Features;

/// <summary>
/// A town that grows from the coordinates themselves, the same at every visit, everywhere on earth: blocks between
/// streets on a warped grid, with parks, a river now and then, and shores.
/// </summary>
/// <remarks>
/// The grid is laid out in metres. As a metre covers more of the flat map towards the poles, each belt of latitude has a
/// grid of its own; a broad river runs along the border between two belts.
/// </remarks>
public sealed class GrownTown : IFeatureSource
{
    private const double BeltDegrees = 4;
    private const float BlockWidth = 96, BlockDepth = 70;
    private const float Bend = 230, BendLength = 1500, Ripple = 42, RippleLength = 470;
    private const float RiverEvery = 1900, RiverWidth = 34;
    private const int BridgeEvery = 4, AvenueEvery = 7;
    private const float Slant = 0.31f;

    private static readonly string[] s_firstNames =
    [
        "Tanner", "Mill", "Lantern", "Ferry", "Cooper", "Chapel", "Orchard", "Weaver", "Salt", "Heron", "Mercer", "Quarry",
        "Willow", "Foundry", "Almond", "Harbour", "Sexton", "Barley", "Kestrel", "Candle", "Thistle", "Wharf", "Bellman",
        "Marsh", "Linden", "Falcon", "Potter", "Juniper", "Anchor", "Miller's", "Abbot", "Copper", "Rowan", "Station",
    ];

    private static readonly string[] s_lastNames = ["Row", "Lane", "Street", "Street", "Road", "Hill", "Walk", "Way", "Gate", "Close"];

    private enum Ground
    {
        Built,
        Park,
        Forest,
        Water,
    }

    public bool Covers(MapTile tile) => true;

    public IReadOnlyList<FeatureRecord> Load(MapTile tile)
    {
        var grower = new Grower(tile);
        grower.Grow();
        return grower.Records;
    }

    /// <summary>Grows one tile. Everything is decided by its place on the grid, so neighbours always agree.</summary>
    private sealed class Grower
    {
        private readonly double _cornerX, _cornerY, _size;
        private readonly int _belt;
        private readonly double _units, _beltNorth, _beltSouth;

        public Grower(MapTile tile)
        {
            (_cornerX, _cornerY) = Mercator.Corner(tile);
            _size = Mercator.TileSize(tile.Zoom);
            double latitude = Mercator.ToCoordinates(_cornerX, _cornerY + _size / 2).Latitude;
            _belt = (int)Math.Floor(latitude / BeltDegrees);
            _units = Mercator.UnitsPerMetre((_belt + 0.5) * BeltDegrees);
            _beltSouth = Mercator.FromCoordinates(_belt * BeltDegrees, 0).Y;
            _beltNorth = Mercator.FromCoordinates((_belt + 1) * BeltDegrees, 0).Y;
        }

        public List<FeatureRecord> Records { get; } = [];

        public void Grow()
        {
            // The corners of the tile on the unbent grid, widened by how far the bend can carry a block.
            float reach = (Bend + Ripple) * 1.5f + BlockWidth * 2;
            double minU = double.MaxValue, minV = double.MaxValue, maxU = double.MinValue, maxV = double.MinValue;
            for (int corner = 0; corner < 4; corner++)
            {
                double x = (_cornerX + (corner & 1) * _size) / _units, y = (_cornerY + (corner >> 1) * _size) / _units;
                double u = x * Math.Cos(Slant) + y * Math.Sin(Slant), v = y * Math.Cos(Slant) - x * Math.Sin(Slant);
                (minU, maxU) = (Math.Min(minU, u), Math.Max(maxU, u));
                (minV, maxV) = (Math.Min(minV, v), Math.Max(maxV, v));
            }

            int fromI = (int)Math.Floor((minU - reach) / BlockWidth), toI = (int)Math.Ceiling((maxU + reach) / BlockWidth);
            int fromJ = (int)Math.Floor((minV - reach) / BlockDepth), toJ = (int)Math.Ceiling((maxV + reach) / BlockDepth);
            for (int j = fromJ; j <= toJ; j++)
            {
                for (int i = fromI; i <= toI; i++)
                {
                    GrowStreet(i, j, along: true);
                    GrowStreet(i, j, along: false);
                    GrowBlock(i, j);
                }
            }

            GrowRivers(minU - reach, maxU + reach, minV - reach, maxV + reach);
            GrowBorderRiver();
        }

        private void GrowStreet(int i, int j, bool along)
        {
            (int toI, int toJ) = along ? (i + 1, j) : (i, j + 1);
            int line = along ? j : i;
            bool avenue = line % AvenueEvery == 0;
            bool bridge = !along && i % BridgeEvery == 0;
            Ground one = GroundAt(i, j), other = along ? GroundAt(i, j - 1) : GroundAt(i - 1, j);
            if (one == Ground.Water && other == Ground.Water && !(avenue && bridge))
                return;
            float middleU = (Line(i, true) + Line(toI, true)) / 2, middleV = (Line(j, false) + Line(toJ, false)) / 2;
            bool wet = IsWet(Line(i, true), Line(j, false)) || IsWet(middleU, middleV) || IsWet(Line(toI, true), Line(toJ, false));
            if (wet && !bridge)
                return;
            bool path = one == other && one is Ground.Park or Ground.Forest;
            // Gaps keep the grid from looking like one, and parks have few paths, which lead right through.
            if (!avenue && !bridge && (path ? line % 2 != 0 : Chance(i, j, along ? 1 : 2) < 0.2f))
                return;

            Vector2 a = Place(Line(i, true), Line(j, false)), b = Place(Line(toI, true), Line(toJ, false));
            Vector2 middle = Place(middleU, middleV);
            if (!Holds(middle))
                return;
            SegmentUsage usage = avenue ? SegmentUsage.ArterialRoad : path ? SegmentUsage.Footpath : bridge ? SegmentUsage.Road : SegmentUsage.LocalRoad;
            Add($"s{(along ? "a" : "c")}", i, j, FeatureKind.Segment, (byte)usage, [a, middle, b], usage == SegmentUsage.Footpath ? "" : StreetName(line, along));
        }

        private void GrowBlock(int i, int j)
        {
            float left = Line(i, true), right = Line(i + 1, true), low = Line(j, false), high = Line(j + 1, false);
            if (!Holds(Place((left + right) / 2, (low + high) / 2)))
                return;
            Ground ground = GroundAt(i, j);
            if (ground == Ground.Water)
            {
                (float west, float south, float east, float north) = Joined(i, j, ground, 16);
                Add("w", i, j, FeatureKind.AreaWater, 0, Outline(west, south, east, north), "");
                return;
            }

            if (ground != Ground.Built)
            {
                GrowPark(i, j, ground);
                return;
            }

            float town = Noise(left / 900, low / 900, 5);
            float edge = 9, depth = 9 + 4 * town;
            GrowHouses(i, j, 0, left + edge, right - edge, low + edge, depth, town);
            GrowHouses(i, j, 1, left + edge, right - edge, high - edge - depth, depth, town);
            float inner = high - low - 2 * (edge + depth);
            if (inner > 20 && town > 0.45f)
                GrowHouses(i, j, 2, left + edge + 12, right - edge - 12, low + edge + depth + inner / 2 - 4, 8, town * 0.6f);
        }

        /// <summary>In beds, as each gets its own group of trees.</summary>
        private void GrowPark(int i, int j, Ground ground)
        {
            const int columns = 3, rows = 2;
            (float left, float low, float right, float high) = Joined(i, j, ground, 6);
            float width = (right - left) / columns, depth = (high - low) / rows;
            for (int bed = 0; bed < columns * rows; bed++)
            {
                // So far from the grid's origin numbers are rough: only equal sums give edges that meet.
                float u = left + bed % columns * width, nextU = left + (bed % columns + 1) * width;
                float v = low + bed / columns * depth, nextV = low + (bed / columns + 1) * depth;
                // No trees where a river runs through.
                bool wet = IsWet(u, v) || IsWet(nextU, v) || IsWet(u, nextV) || IsWet(nextU, nextV);
                RegionUsage usage = wet ? RegionUsage.Unspecified : ground == Ground.Park ? RegionUsage.Park : RegionUsage.Forest;
                Add("p" + bed, i, j, FeatureKind.Region, (byte)usage, Corners(u, v, nextU, nextV), "");
            }
        }

        private void GrowHouses(int i, int j, int row, float from, float to, float low, float depth, float town)
        {
            float u = from;
            for (int house = 0; to - u > 6; house++)
            {
                int seed = row * 64 + house;
                float width = Math.Min(7 + 8 * Chance(i, j, seed + 10), to - u);
                float gap = town > 0.6f ? (Chance(i, j, seed + 500) < 0.3f ? 4 : 0) : 2 + 4 * Chance(i, j, seed + 500);
                if (to - u - width - gap < 6)
                    width = to - u;
                float back = depth * (0.75f + 0.25f * Chance(i, j, seed + 900));
                bool built = Chance(i, j, seed + 1300) > 0.08f && !IsWet(u, low) && !IsWet(u + width, low + back);
                if (built)
                {
                    float tall = Chance(i, j, seed + 1700);
                    float height = 3.5f + 6 * tall + (town > 0.6f ? (town - 0.6f) * 70 * tall * tall : 0);
                    float use = Chance(i, j, seed + 2100);
                    byte usage = use < 0.12f ? (byte)(1 + (int)(use / 0.12f * 9)) : (byte)0;
                    Add("b" + seed, i, j, FeatureKind.ExtrudedStructure, usage,
                        Corners(u, low, u + width, low + back), "", height);
                }

                u += width + gap;
            }
        }

        private void GrowRivers(double minU, double maxU, double minV, double maxV)
        {
            const float step = 60;
            for (int river = (int)Math.Floor(minV / RiverEvery) - 1; river <= (int)Math.Ceiling(maxV / RiverEvery) + 1; river++)
            {
                for (int piece = (int)Math.Floor(minU / step); piece <= (int)Math.Ceiling(maxU / step); piece++)
                {
                    float u = piece * step;
                    Vector2 a = Place(u, RiverAt(river, u)), b = Place(u + step, RiverAt(river, u + step));
                    Vector2 middle = Place(u + step / 2, RiverAt(river, u + step / 2));
                    if (Holds(middle))
                        Add("r", piece, river, FeatureKind.LineWater, 0, [a, middle, b], "", width: RiverWidth);
                }
            }
        }

        private void GrowBorderRiver()
        {
            foreach (double border in new[] { _beltSouth, _beltNorth })
            {
                float y = (float)(border - _cornerY);
                if (y >= 0 && y < _size)
                    Add("n", (int)(_cornerX / _size), (int)(border / 1000), FeatureKind.LineWater, 0, [new(0, y), new((float)_size, y)], "", width: 110);
            }
        }

        private static Ground GroundAt(int i, int j)
        {
            float u = i * BlockWidth, v = j * BlockDepth;
            float lake = Noise(u / 800, v / 800, 11) * 0.75f + Noise(u / 420, v / 420, 12) * 0.25f;
            if (lake < 0.21f)
                return Ground.Water;
            if (lake < 0.26f || Noise(u / 330, v / 330, 13) > 0.8f)
                return Ground.Park;
            return Noise(u / 700, v / 700, 14) > 0.82f ? Ground.Forest : Ground.Built;
        }

        /// <summary>Whether a place on the grid is too near a river for a house or a street without a bridge.</summary>
        private static bool IsWet(float u, float v)
        {
            int river = (int)Math.Round(v / RiverEvery);
            for (int near = river - 1; near <= river + 1; near++)
            {
                if (Math.Abs(v - RiverAt(near, u)) < RiverWidth / 2 + 9)
                    return true;
            }

            return false;
        }

        private static float RiverAt(int river, float u) => river * RiverEvery + 520 * (Noise(u / 900, river * 7.3f, 21) - 0.5f);

        /// <summary>Where a street runs on the unbent grid: blocks differ in size.</summary>
        private static float Line(int index, bool across) =>
            (index + 0.34f * (Chance(index, across ? 7 : 8, 3) - 0.5f)) * (across ? BlockWidth : BlockDepth);

        /// <summary>From the grid, in metres, to the tile, in map units.</summary>
        private Vector2 Place(float u, float v)
        {
            double bentU = u + Sway(u, v, 31), bentV = v + Sway(u, v, 33);
            double x = bentU * Math.Cos(Slant) - bentV * Math.Sin(Slant), y = bentU * Math.Sin(Slant) + bentV * Math.Cos(Slant);
            return new Vector2((float)(x * _units - _cornerX), (float)(y * _units - _cornerY));
        }

        private static float Sway(float u, float v, int seed) =>
            2 * Bend * (Noise(u / BendLength, v / BendLength, seed) - 0.5f)
            + 2 * Ripple * (Noise(u / RippleLength, v / RippleLength, seed + 1) - 0.5f);

        private Vector2[] Corners(float left, float low, float right, float high) =>
            [Place(left, low), Place(right, low), Place(right, high), Place(left, high)];

        /// <summary>The outline of a whole block: it joins its like, and keeps clear of the streets around other ground.</summary>
        private static (float Left, float Low, float Right, float High) Joined(int i, int j, Ground ground, float clear)
        {
            return (
                Line(i, true) + Edge(i, i - 1, j),
                Line(j, false) + Edge(j, i, j - 1),
                Line(i + 1, true) - Edge(i + 1, i + 1, j),
                Line(j + 1, false) - Edge(j + 1, i, j + 1));

            // Avenues part a park, but lead over water.
            float Edge(int line, int nextI, int nextJ) =>
                GroundAt(nextI, nextJ) == ground && (ground == Ground.Water || line % AvenueEvery != 0) ? -2 : clear;
        }

        /// <summary>Large areas bend with the grid between their corners.</summary>
        private Vector2[] Outline(float left, float low, float right, float high)
        {
            float u = (left + right) / 2, v = (low + high) / 2;
            return
            [
                Place(left, low), Place(u, low), Place(right, low), Place(right, v),
                Place(right, high), Place(u, high), Place(left, high), Place(left, v),
            ];
        }

        private bool Holds(Vector2 point)
        {
            double y = _cornerY + point.Y;
            return point.X >= 0 && point.Y >= 0 && point.X < _size && point.Y < _size
                && y > _beltSouth + 70 * _units && y < _beltNorth - 70 * _units;
        }

        private void Add(string kind, int i, int j, FeatureKind feature, byte usage, Vector2[] points, string name, float height = 0, float width = 0) =>
            Records.Add(new FeatureRecord
            {
                PlaceId = $"grown:{_belt}:{kind}:{i}:{j}",
                Kind = feature,
                Usage = usage,
                Points = points,
                Name = name,
                Height = height,
                Width = width,
            });

        private static string StreetName(int line, bool along)
        {
            int seed = along ? 41 : 42;
            return s_firstNames[(int)(Chance(line, 0, seed) * s_firstNames.Length)] + " "
                + s_lastNames[(int)(Chance(line, 1, seed) * s_lastNames.Length)];
        }

        /// <summary>Smooth from 0 to 1 over the plane, one hill a unit.</summary>
        private static float Noise(float x, float y, int seed)
        {
            int x0 = (int)MathF.Floor(x), y0 = (int)MathF.Floor(y);
            float fx = x - x0, fy = y - y0;
            fx = fx * fx * (3 - 2 * fx);
            fy = fy * fy * (3 - 2 * fy);
            float low = float.Lerp(Chance(x0, y0, seed), Chance(x0 + 1, y0, seed), fx);
            float high = float.Lerp(Chance(x0, y0 + 1, seed), Chance(x0 + 1, y0 + 1, seed), fx);
            return float.Lerp(low, high, fy);
        }

        /// <summary>The same number from 0 to below 1 for the same three, and no relation between neighbours.</summary>
        private static float Chance(int a, int b, int c)
        {
            ulong h = unchecked((uint)a * 0x9E3779B97F4A7C15UL ^ (uint)b * 0xC2B2AE3D27D4EB4FUL ^ (uint)c * 0x165667B19E3779F9UL);
            h = (h ^ (h >> 32)) * 0xD6E8FEB86659FD93UL;
            h = (h ^ (h >> 32)) * 0xD6E8FEB86659FD93UL;
            return (h >> 40) / (float)(1 << 24);
        }
    }
}
