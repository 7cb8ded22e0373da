namespace Ashmere.Map.Features;

using Ashmere.Map.Data;
using static Ashmere.Map.Features.PlaceNumbers;

/// <summary>
/// A town that grows from the coordinates themselves, the same at every visit, everywhere on earth: blocks between
/// streets on a warped grid, with parks, lakes, and rivers between quays.
/// </summary>
/// <remarks>
/// <para>The grid is laid out in metres. As a metre covers more of the flat map towards the poles, each belt of latitude has
/// a grid of its own; a broad river runs along the border between two belts.</para>
/// <para>No street ends in the open: those across the grid lead on, from quay to quay, and only those along it have gaps.
/// </para>
/// </remarks>
public sealed class GrownTown : IFeatureSource
{
    private const double BeltDegrees = 4;
    private const double BlockWidth = 96, BlockDepth = 70;
    private const double Bend = 230, BendLength = 1500, Ripple = 42, RippleLength = 470;
    private const double RiverEvery = 1900;
    private const float RiverWidth = 34, BorderWidth = 110;

    /// <summary>From the middle of the water to the middle of the street beside it.</summary>
    private const double RiverQuay = RiverWidth / 2 + 9, BorderQuay = BorderWidth / 2 + 9;

    /// <summary>How far houses and trees keep from the middle of a quay, other streets along the grid, and lakes.</summary>
    private const double HouseRoom = 9, StreetRoom = 28, LakeRoom = 260;

    private const int BridgeEvery = 3, AvenueEvery = 7;
    private const double Slant = 0.31;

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
        (var x, var y) = Mercator.Corner(tile);
        var size = Mercator.TileSize(tile.Zoom);
        var records = new List<FeatureRecord>();
        // The border between two belts may run through the tile.
        for (var belt = BeltAt(y); belt <= BeltAt(y + size); belt++)
            new Grower(x, y, size, belt, records).Grow();
        return records;
    }

    private static int BeltAt(double y) => (int)Math.Floor(Mercator.ToCoordinates(0, y).Latitude / BeltDegrees);

    /// <summary>Grows one belt's part of a tile. Everything is decided by its place on the grid, so neighbours always agree.</summary>
    private sealed class Grower(double cornerX, double cornerY, double size, int belt, List<FeatureRecord> records)
    {
        private readonly double _units = UnitsIn(belt);
        private readonly double _south = Mercator.FromCoordinates(belt * BeltDegrees, 0).Y;
        private readonly double _north = Mercator.FromCoordinates((belt + 1) * BeltDegrees, 0).Y;

        public void Grow()
        {
            // The corners of the tile on the unbent grid, widened by how far the bend can carry a block.
            var reach = (Bend + Ripple) * 1.5 + BlockWidth * 2;
            double minU = double.MaxValue, minV = double.MaxValue, maxU = double.MinValue, maxV = double.MinValue;
            for (var corner = 0; corner < 4; corner++)
            {
                double x = (cornerX + (corner & 1) * size) / _units, y = (cornerY + (corner >> 1) * size) / _units;
                double u = x * Math.Cos(Slant) + y * Math.Sin(Slant), v = y * Math.Cos(Slant) - x * Math.Sin(Slant);
                (minU, maxU) = (Math.Min(minU, u), Math.Max(maxU, u));
                (minV, maxV) = (Math.Min(minV, v), Math.Max(maxV, v));
            }

            int fromI = (int)Math.Floor((minU - reach) / BlockWidth), toI = (int)Math.Ceiling((maxU + reach) / BlockWidth);
            int fromJ = (int)Math.Floor((minV - reach) / BlockDepth), toJ = (int)Math.Ceiling((maxV + reach) / BlockDepth);
            for (var j = fromJ; j <= toJ; j++)
            {
                for (var i = fromI; i <= toI; i++)
                {
                    GrowStreetAlong(i, j);
                    GrowStreetAcross(i, j);
                    GrowBlock(i, j);
                }
            }

            GrowRivers(minU - reach, maxU + reach, minV - reach, maxV + reach);
            GrowBorder();
        }

        private void GrowStreetAlong(int i, int j)
        {
            double from = Line(i, true), to = Line(i + 1, true), v = Line(j, false);
            if (!IsNear(from, v))
                return;
            Ground one = GroundAt(i, j), other = GroundAt(i, j - 1);
            bool avenue = j % AvenueEvery == 0, path = IsPath(one, other);
            // Gaps keep the grid from looking like one, and parks have few paths.
            var gap = path ? j % 2 != 0 : one == Ground.Built && other == Ground.Built && Chance(i, j, 1) < 0.25f;
            if (one == Ground.Water && other == Ground.Water || gap && !avenue)
                return;
            // Beside a river the quay takes its place; only avenues and the edges of parks run up to it.
            if (!avenue && one == other && (Inland(from, v) < StreetRoom || Inland(to, v) < StreetRoom))
                return;
            var usage = avenue ? SegmentUsage.ArterialRoad : path ? SegmentUsage.Footpath : SegmentUsage.LocalRoad;
            AddStreet("sa", i, j, usage, StreetName(j, 41), t => (double.Lerp(from, to, t), v), Inland);
        }

        private void GrowStreetAcross(int i, int j)
        {
            double u = Line(i, true), from = Line(j, false), to = Line(j + 1, false);
            if (!IsNear(u, from))
                return;
            Ground one = GroundAt(i, j), other = GroundAt(i - 1, j);
            bool avenue = i % AvenueEvery == 0, bridge = i % BridgeEvery == 0;
            if (one == Ground.Water && other == Ground.Water && !(avenue && bridge))
                return;
            var usage = avenue ? SegmentUsage.ArterialRoad : IsPath(one, other) ? SegmentUsage.Footpath
                : bridge ? SegmentUsage.Road : SegmentUsage.LocalRoad;
            var river = RiverNear((from + to) / 2);
            double south = QuayAt(river, u, -1), north = QuayAt(river, u, 1), water = RiverAt(river, u);
            Add("sc", usage, from, Math.Min(to, south));
            Add("sd", usage, Math.Max(from, north), to);
            // In one piece, however the grid lies, and only where both quays are.
            if (bridge && from <= water && water < to && Shore(u, south) > 0 && Shore(u, north) > 0)
                Add("sb", avenue ? SegmentUsage.ArterialRoad : SegmentUsage.Road, south, north);

            void Add(string kind, SegmentUsage usage, double low, double high)
            {
                if (low < high)
                    AddStreet(kind, i, j, usage, StreetName(i, 42), t => (u, double.Lerp(low, high, t)), Shore);
            }
        }

        private void GrowBlock(int i, int j)
        {
            double left = Line(i, true), right = Line(i + 1, true), low = Line(j, false), high = Line(j + 1, false);
            if (!Holds(Place((left + right) / 2, (low + high) / 2)))
                return;
            var ground = GroundAt(i, j);
            if (ground == Ground.Water)
            {
                (var west, var south, var east, var north) = Joined(i, j, ground, 16);
                Add("w", i, j, FeatureKind.AreaWater, 0, Outline(west, south, east, north), "");
                return;
            }

            if (ShowsTheWay(i, j) && IsDry(left, low, right, high))
            {
                GrowLandmark(i, j, ground, (left + right) / 2, (low + high) / 2);
                ground = Ground.Park;
            }

            if (ground != Ground.Built)
            {
                GrowPark(i, j, ground);
                return;
            }

            var town = Noise(left / 900, low / 900, 5);
            double edge = 9, depth = 9 + 4 * town;
            GrowHouses(i, j, 0, left + edge, right - edge, low + edge, depth, town);
            GrowHouses(i, j, 1, left + edge, right - edge, high - edge - depth, depth, town);
            var inner = high - low - 2 * (edge + depth);
            if (inner > 20 && town > 0.45f)
                GrowHouses(i, j, 2, left + edge + 12, right - edge - 12, low + edge + depth + inner / 2 - 4, 8, town * 0.6f);
        }

        /// <summary>One block of each neighbourhood.</summary>
        private static bool ShowsTheWay(int i, int j)
        {
            const int wide = 6, deep = 5;
            int x = (int)Math.Floor(i / (double)wide), y = (int)Math.Floor(j / (double)deep);
            return i - x * wide == (int)(Chance(x, y, 61) * wide) && j - y * deep == (int)(Chance(x, y, 62) * deep);
        }

        private void GrowLandmark(int i, int j, Ground ground, double u, double v)
        {
            var pick = Chance(i, j, 63);
            var kind = ground != Ground.Built
                ? pick < 0.6f ? StructureUsage.FerrisWheel : StructureUsage.Windmill
                : pick switch
                {
                    < 0.5f => StructureUsage.Church,
                    < 0.66f => StructureUsage.WaterTower,
                    < 0.8f => StructureUsage.Gasometer,
                    < 0.9f => StructureUsage.Mast,
                    _ => StructureUsage.Windmill
                };
            (double length, double width) = kind switch
            {
                StructureUsage.Church => (12, 6),
                StructureUsage.Gasometer => (8, 8),
                StructureUsage.FerrisWheel => (6, 1),
                StructureUsage.Mast => (1, 1),
                _ => (3, 3)
            };
            Add("l", i, j, FeatureKind.ExtrudedStructure, (byte)kind, Corners(u - length, v - width, u + length, v + width), "", 17 + 6 * Chance(i, j, 64));
        }

        /// <summary>In beds, as each gets its own group of trees.</summary>
        private void GrowPark(int i, int j, Ground ground)
        {
            const int columns = 3, rows = 2;
            (var left, var low, var right, var high) = Joined(i, j, ground, 6);
            double width = (right - left) / columns, depth = (high - low) / rows;
            for (var bed = 0; bed < columns * rows; bed++)
            {
                // Only equal sums give edges that meet.
                double u = left + bed % columns * width, nextU = left + (bed % columns + 1) * width;
                double v = low + bed / columns * depth, nextV = low + (bed / columns + 1) * depth;
                // The broad river is too broad to cover a bed.
                if (Inland((u + nextU) / 2, (v + nextV) / 2) < -RiverQuay)
                    continue;
                // No trees where a river runs through.
                var wet = !IsDry(u, v, nextU, nextV);
                var usage = wet ? RegionUsage.Unspecified : ground == Ground.Park ? RegionUsage.Park : RegionUsage.Forest;
                Add("p" + bed, i, j, FeatureKind.Region, (byte)usage, Corners(u, v, nextU, nextV), "");
            }
        }

        private void GrowHouses(int i, int j, int row, double from, double to, double low, double depth, float town)
        {
            var u = from;
            for (var house = 0; to - u > 6; house++)
            {
                var seed = row * 64 + house;
                var width = Math.Min(7 + 8 * Chance(i, j, seed + 10), to - u);
                var gap = town > 0.6f ? (Chance(i, j, seed + 500) < 0.3f ? 4 : 0) : 2 + 4 * Chance(i, j, seed + 500);
                if (to - u - width - gap < 6)
                    width = to - u;
                var back = depth * (0.75f + 0.25f * Chance(i, j, seed + 900));
                var built = Chance(i, j, seed + 1300) > 0.08f && IsDry(u, low, u + width, low + back);
                if (built)
                {
                    var tall = Chance(i, j, seed + 1700);
                    var height = 3.5f + 6 * tall + (town > 0.6f ? (town - 0.6f) * 70 * tall * tall : 0);
                    var use = Chance(i, j, seed + 2100);
                    var usage = use < 0.12f ? (byte)(1 + (int)(use / 0.12f * 9)) : (byte)0;
                    Add("b" + seed, i, j, FeatureKind.ExtrudedStructure, usage,
                        Corners(u, low, u + width, low + back), "", height);
                }

                u += width + gap;
            }
        }

        private void GrowRivers(double minU, double maxU, double minV, double maxV)
        {
            const double step = 60;
            for (var river = (int)Math.Floor(minV / RiverEvery) - 1; river <= (int)Math.Ceiling(maxV / RiverEvery) + 1; river++)
            {
                var name = s_firstNames[(int)(Chance(river, 0, 43) * s_firstNames.Length)] + " Quay";
                for (var piece = (int)Math.Floor(minU / step); piece <= (int)Math.Ceiling(maxU / step); piece++)
                {
                    var u = piece * step;
                    if (!IsNear(u, RiverAt(river, u)))
                        continue;
                    Vector2 a = Place(u, RiverAt(river, u)), b = Place(u + step, RiverAt(river, u + step));
                    var middle = Place(u + step / 2, RiverAt(river, u + step / 2));
                    if (Holds(middle))
                        Add("r", piece, river, FeatureKind.LineWater, 0, [a, middle, b], "", width: RiverWidth);
                    foreach (var side in new[] { -1, 1 })
                        AddStreet(side < 0 ? "qs" : "qn", piece, river, SegmentUsage.LocalRoad, name, t => (u + t * step, QuayAt(river, u + t * step, side)), Shore);
                }
            }
        }

        /// <summary>The broad river south of the belt with its bridges, and the belt's quays on both its borders.</summary>
        private void GrowBorder()
        {
            var column = (int)Math.Round(cornerX / size);
            float width = (float)size, river = (float)(_south - cornerY);
            float south = (float)(_south + BorderQuay * _units - cornerY), north = (float)(_north - BorderQuay * _units - cornerY);
            foreach (var quay in new[] { south, north })
            {
                if (Holds(new(0, quay)))
                    Add(quay == south ? "ns" : "nn", column, 0, FeatureKind.Segment, (byte)SegmentUsage.ArterialRoad, [new(0, quay), new(width, quay)], "Broad Quay");
            }

            if (river < 0 || river >= size)
                return;
            Add("n", column, 0, FeatureKind.LineWater, 0, [new(0, river), new(width, river)], "", width: BorderWidth);
            var farQuay = (float)(river - BorderQuay * UnitsIn(belt - 1));
            Add("nb", column, 0, FeatureKind.Segment, (byte)SegmentUsage.ArterialRoad, [new(width / 2, farQuay), new(width / 2, south)], "Long Bridge");
        }

        private static double UnitsIn(int belt) => Mercator.UnitsPerMetre((belt + 0.5) * BeltDegrees);

        private Ground GroundAt(int i, int j)
        {
            double u = i * BlockWidth, v = j * BlockDepth;
            var lake = Noise(u / 800, v / 800, 11) * 0.75f + Noise(u / 420, v / 420, 12) * 0.25f;
            if (lake < 0.17f && Inland(u, v) > LakeRoom)
                return Ground.Water;
            if (lake < 0.26f || Noise(u / 330, v / 330, 13) > 0.8f)
                return Ground.Park;
            return Noise(u / 700, v / 700, 14) > 0.82f ? Ground.Forest : Ground.Built;
        }

        private static bool IsPath(Ground one, Ground other) => one == other && one is Ground.Park or Ground.Forest;

        private bool IsDry(double left, double low, double right, double high) =>
            Inland(left, low) > HouseRoom && Inland(right, low) > HouseRoom && Inland(left, high) > HouseRoom && Inland(right, high) > HouseRoom;

        /// <summary>Metres from the nearest quay to a place on the grid, below 0 on the side of the water.</summary>
        private double Inland(double u, double v)
        {
            var river = RiverNear(v);
            return Math.Min(Math.Abs(v - RiverAt(river, u)) * Stretch(river, u) - RiverQuay, Shore(u, v));
        }

        /// <summary>Metres from the quays of the belt's borders.</summary>
        private double Shore(double u, double v)
        {
            var y = Bent(u, v).Y;
            return Math.Min(y - _south, _north - y) / _units - BorderQuay;
        }

        private static int RiverNear(double v) => (int)Math.Round(v / RiverEvery);

        private static double RiverAt(int river, double u) => river * RiverEvery + 520 * (Noise(u / 900, river * 7.3f, 21) - 0.5f);

        /// <summary>Where a street across the grid meets the quay on the southern (-1) or northern (1) side.</summary>
        private double QuayAt(int river, double u, int side) => RiverAt(river, u) + side * RiverQuay / Stretch(river, u);

        /// <summary>How many metres away from a river one step across the unbent grid leads.</summary>
        private double Stretch(int river, double u)
        {
            const double step = 5;
            var v = RiverAt(river, u);
            (var fromX, var fromY) = Bent(u - step, RiverAt(river, u - step));
            (var toX, var toY) = Bent(u + step, RiverAt(river, u + step));
            (var lowX, var lowY) = Bent(u, v - step);
            (var highX, var highY) = Bent(u, v + step);
            double alongX = toX - fromX, alongY = toY - fromY;
            return (alongX * (highY - lowY) - alongY * (highX - lowX)) / Math.Sqrt(alongX * alongX + alongY * alongY) / (2 * step * _units);
        }

        /// <summary>Where a street runs on the unbent grid: blocks differ in size.</summary>
        private static double Line(int index, bool across) =>
            (index + 0.34 * (Chance(index, across ? 7 : 8, 3) - 0.5)) * (across ? BlockWidth : BlockDepth);

        /// <summary>From the grid, in metres, to the tile, in map units.</summary>
        private Vector2 Place(double u, double v)
        {
            (var x, var y) = Bent(u, v);
            return new Vector2((float)(x - cornerX), (float)(y - cornerY));
        }

        /// <summary>From the grid to the map.</summary>
        private (double X, double Y) Bent(double u, double v)
        {
            double bentU = u + Sway(u, v, 31), bentV = v + Sway(u, v, 33);
            return ((bentU * Math.Cos(Slant) - bentV * Math.Sin(Slant)) * _units, (bentU * Math.Sin(Slant) + bentV * Math.Cos(Slant)) * _units);
        }

        private static double Sway(double u, double v, int seed) =>
            2 * Bend * (Noise(u / BendLength, v / BendLength, seed) - 0.5)
            + 2 * Ripple * (Noise(u / RippleLength, v / RippleLength, seed + 1) - 0.5);

        private Vector2[] Corners(double left, double low, double right, double high) =>
            [Place(left, low), Place(right, low), Place(right, high), Place(left, high)];

        /// <summary>The outline of a whole block: it joins its like, and keeps clear of the streets around other ground.</summary>
        private (double Left, double Low, double Right, double High) Joined(int i, int j, Ground ground, double clear)
        {
            return (
                Line(i, true) + Edge(i, i - 1, j),
                Line(j, false) + Edge(j, i, j - 1),
                Line(i + 1, true) - Edge(i + 1, i + 1, j),
                Line(j + 1, false) - Edge(j + 1, i, j + 1));

            // Avenues part a park, but lead over water.
            double Edge(int line, int nextI, int nextJ) =>
                GroundAt(nextI, nextJ) == ground && (ground == Ground.Water || line % AvenueEvery != 0) ? -2 : clear;
        }

        /// <summary>Large areas bend with the grid between their corners.</summary>
        private Vector2[] Outline(double left, double low, double right, double high)
        {
            double u = (left + right) / 2, v = (low + high) / 2;
            return
            [
                Place(left, low), Place(u, low), Place(right, low), Place(right, v),
                Place(right, high), Place(u, high), Place(left, high), Place(left, v),
            ];
        }

        private bool Holds(Vector2 point)
        {
            var y = cornerY + point.Y;
            return point.X >= 0 && point.Y >= 0 && point.X < size && point.Y < size && y >= _south && y < _north;
        }

        /// <summary>Whether a street that begins here can have its middle in the tile.</summary>
        private bool IsNear(double u, double v)
        {
            var point = Place(u, v);
            var room = 2 * BlockWidth * _units;
            return point.X > -room && point.Y > -room && point.X < size + room && point.Y < size + room;
        }

        /// <summary>A street along a curve on the grid, from 0 to 1, as far as there is room before a quay.</summary>
        private void AddStreet(
            string kind, int i, int j, SegmentUsage usage, string name, Func<double, (double U, double V)> curve, Func<double, double, double> room)
        {
            double from = 0, to = 1;
            bool begins = IsAshore(0), ends = IsAshore(1);
            if (!begins && !ends)
                return;
            if (!begins)
                from = FindQuay(1, 0);
            if (!ends)
                to = FindQuay(0, 1);
            var middle = At((from + to) / 2);
            if (Holds(middle))
                Add(kind, i, j, FeatureKind.Segment, (byte)usage, [At(from), middle, At(to)], usage == SegmentUsage.Footpath ? "" : name);

            Vector2 At(double t) => Place(curve(t).U, curve(t).V);
            bool IsAshore(double t) => room(curve(t).U, curve(t).V) > 0;

            double FindQuay(double dry, double wet)
            {
                for (var step = 0; step < 12; step++)
                {
                    var middle = (dry + wet) / 2;
                    (dry, wet) = IsAshore(middle) ? (middle, wet) : (dry, middle);
                }

                return dry;
            }
        }

        private void Add(string kind, int i, int j, FeatureKind feature, byte usage, Vector2[] points, string name, float height = 0, float width = 0) =>
            records.Add(new FeatureRecord
            {
                PlaceId = $"grown:{belt}:{kind}:{i}:{j}",
                Kind = feature,
                Usage = usage,
                Points = points,
                Name = name,
                Height = height,
                Width = width,
            });

        private static string StreetName(int line, int seed) =>
            s_firstNames[(int)(Chance(line, 0, seed) * s_firstNames.Length)] + " " + s_lastNames[(int)(Chance(line, 1, seed) * s_lastNames.Length)];
    }
}
