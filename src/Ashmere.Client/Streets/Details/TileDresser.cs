/*
 * Scatters details over one map tile and hands them out as meshes grouped by square cells. Dress
 * drives it all: floods first, then one method for each kind of feature, then wild growth on a
 * grid, and at the end it builds the cells that were filled. The methods return nothing; they
 * write into the meshes of a DetailCell, which Small or Wide finds by place and At creates at
 * first need. Most solid things ask _ground for room before they are set. Since _cells only ever
 * grows, an instance is meant for one run through Dress.
 */
namespace Ashmere.Map.Features;

using Ashmere.Map.Data;

/// <summary>
/// Fills a tile between its streets and houses: lamps, trees, gardens, floods, wrecks. All of it follows from the map's
/// data and from numbers that belong to each place. For looks alone. Runs on worker threads.
/// </summary>
/// <param name="features">In metres east and north of the tile's south-west corner.</param>
/// <param name="size">The side of the tile in metres.</param>
internal sealed class TileDresser(MapTile tile, FeatureRecord[] features, float size)
{
    /// <summary>
    /// Numbers of cells along one side of the tile, so WideCells gives 4 pieces at most inside it
    /// and SmallCells 16.
    /// </summary>
    private const int SmallCells = 4, WideCells = 2, FloodGrid = 14, WildGrid = 11, SlabGrid = 64;
    private const float NearWater = 25, BroadRiver = 20, LabelLength = 42;

    /// <summary>Two lamps in this many flicker.</summary>
    private const int LooseWires = 20;

    /// <summary>Relative to the ground's own ink.</summary>
    private static readonly Color[] s_grass = [new(0.86f, 0.93f, 0.8f), new(0.99f, 0.95f, 0.84f), new(0.92f, 0.87f, 0.77f)];

    /// <summary>
    /// The number of cells is part of the key, or the small cell (0, 0) and the wide cell (0, 0)
    /// would be one.
    /// </summary>
    private readonly Dictionary<(int X, int Y, int Cells), DetailCell> _cells = [];
    private readonly FreeGround _ground = new(features);

    /// <summary>
    /// An iterator: no work is done until the caller asks for the first piece, and a second run
    /// over the result would add all details to the same cells again.
    /// </summary>
    public IEnumerable<(Vector2 Middle, FeaturePart[] Parts)> Dress(DetailStyle style)
    {
        // A tile without features stays bare, without floods or wild growth.
        if (features.Length == 0)
            yield break;
        Flood();
        foreach (var feature in features)
        {
            // Seeding by the feature's own id keeps its details the same whatever other features
            // the tile holds.
            var dice = new Dice(feature.PlaceId);
            switch (feature.Kind)
            {
                case FeatureKind.Segment when feature.Usage is not ((byte)SegmentUsage.Ferry or (byte)SegmentUsage.Rail):
                    DressStreet(feature, dice);
                    break;
                // Only plain, low houses get a garden: one with a courtyard, thus a second ring,
                // or of 13 and higher is left out.
                case FeatureKind.ExtrudedStructure when feature is { RingCount: 1, Height: < 13 }:
                    DressHouse(feature, dice);
                    break;
                // Has to stand before the next case, which would take paved regions as well.
                case FeatureKind.Region when (RegionUsage)feature.Usage == RegionUsage.Paved:
                    DressSquare(feature, dice);
                    break;
                case FeatureKind.Region when (RegionUsage)feature.Usage != RegionUsage.Beach:
                    LightPark(feature, dice);
                    break;
                case FeatureKind.AreaWater:
                    DressLake(feature, dice);
                    break;
                case FeatureKind.LineWater:
                    DressRiver(feature, dice);
                    break;
            }
        }

        GrowWild();
        // All writing must be done by now, as cells added later would be missing or break this
        // loop.
        foreach (((var x, var y, var cells), var cell) in _cells)
        {
            // Back from cell to metres: cell (1, 0) of 4 in a tile of 400 m has its middle at
            // (150, 50).
            var middle = new Vector2(x + 0.5f, y + 0.5f) * (size / cells);
            yield return (middle, cell.Build(middle, style));
        }
    }

    /// <summary>For what is only seen from near: small pieces come and go with the player.</summary>
    private DetailCell Small(Vector2 place) => At(place, SmallCells);

    /// <summary>For all else: the fewer pieces, the faster they are drawn.</summary>
    private DetailCell Wide(Vector2 place) => At(place, WideCells);

    /// <summary>
    /// Places a little outside the tile are allowed: they get cells with numbers below 0 or from
    /// cells upwards.
    /// </summary>
    private DetailCell At(Vector2 place, int cells)
    {
        (int, int, int) key = ((int)MathF.Floor(place.X / size * cells), (int)MathF.Floor(place.Y / size * cells), cells);
        if (!_cells.TryGetValue(key, out var cell))
            _cells.Add(key, cell = new DetailCell());
        return cell;
    }

    /// <summary>
    /// Lamps come first, on all streets that get here; marks, trees and cars follow for those that
    /// are no footpaths.
    /// </summary>
    private void DressStreet(FeatureRecord street, Dice dice)
    {
        var usage = (SegmentUsage)street.Usage;
        bool path = usage == SegmentUsage.Footpath, great = usage is SegmentUsage.ArterialRoad or SegmentUsage.Highway or SegmentUsage.ControlledAccessHighway;
        float half = FreeGround.HalfWidth(street), side = 1;
        foreach ((var place, var along) in Walk(street.Points, path ? 46 : great ? 30 : 34))
        {
            Vector2 aside = new Vector2(-along.Y, along.X) * side, post = place + aside * (half + 1.3f);
            // Changes sides even when the post finds no room, so one gap does not upset the
            // pattern after it.
            side = -side;
            if (!_ground.IsFree(post, 0.9f, street))
                continue;
            var lit = dice.Next() < (path ? 0.55f : 0.8f);
            var height = path ? 4.2f : great ? 8.4f : 7;
            var wide = Wide(post);
            // A number from 0 to 19; those below the count of LooseLight pick one of its meshes,
            // the others the steady light. A draw of 0.07 gives 1. It is drawn for dead lamps too,
            // which keeps the draws per lamp equal.
            var wire = (int)(dice.Next() * LooseWires);
            // As aside already points to the post's side, its opposite points to the street on
            // both sides.
            Remains.Lamp(Small(post), wire < wide.LooseLight.Length ? wide.LooseLight[wire] : wide.Light, post, -aside, height, lit);
            if (lit && _ground.IsByWater(post, NearWater))
                Glow.Streak(Small(post).Glints, post - aside, height);
        }

        if (path)
            return;
        if (great)
            PaintMarks(street);
        // Seeded by name, so that all pieces of one street get the same trees, in other tiles too.
        // The dice are new ones, because those of the feature have moved on with the number of
        // lamps.
        var kind = (int)(new Dice(street.Name.Length > 0 ? street.Name : street.PlaceId).Next() * 60);
        var label = FindLabel(street);
        // A third of the smaller streets have trees. 60 divides by 2, 3 and 5, so this choice does
        // not disturb those in Plants.Tree: of the 20 multiples of 3, half are even and 4 are of
        // the tall kind.
        if (great || kind % 3 == 0)
            PlantTrees(street, label, great ? 15 : 19, kind, dice);
        foreach ((var place, var along) in Walk(street.Points, 62))
        {
            if (dice.Next() > 0.45f || Vector2.Distance(place, label) < LabelLength / 2)
                continue;
            var curb = place + new Vector2(-along.Y, along.X) * ((half - 1.4f) * dice.Pick(-1f, 1)); // clear of lamps and trees
            Remains.Car(Small(curb).Near, curb, Vector2.Transform(along, Matrix3x2.CreateRotation(dice.Next(-0.4f, 0.4f))), dice);
        }
    }

    /// <summary>
    /// Dashes 3.8 m long and 0.44 m wide, one in 9 m, which leaves 5.2 m between them on a straight
    /// stretch.
    /// </summary>
    private void PaintMarks(FeatureRecord street)
    {
        foreach ((var place, var along) in Walk(street.Points, 9))
        {
            Vector2 length = along * 1.9f, width = new Vector2(-along.Y, along.X) * 0.22f;
            Small(place).Marks.Flat(Color.White, 0, place - length - width, place + length - width, place + length + width, place - length + width);
        }
    }

    /// <summary>A street's name lies on the middle of its longest stretch: nothing may hide that.</summary>
    private static Vector2 FindLabel(FeatureRecord street)
    {
        // Stays this far away for a street without a name, so the distance tests of the callers
        // pass everywhere.
        Vector2 label = new(float.MaxValue);
        float longest = 0;
        for (var i = 1; i < street.Points.Length && street.Name.Length > 0; i++)
        {
            // Squares are enough to compare lengths. Of equal stretches the first one wins.
            if (Vector2.DistanceSquared(street.Points[i - 1], street.Points[i]) is var length && length > longest)
                (longest, label) = (length, (street.Points[i - 1] + street.Points[i]) / 2);
        }

        return label;
    }

    private void PlantTrees(FeatureRecord street, Vector2 label, float every, int kind, Dice dice)
    {
        const float beside = 3.6f;
        foreach ((var place, var along) in Walk(street.Points, every))
        {
            // Trees stand 3.6 m from the street's edge, behind the lamps at 1.3 m.
            var aside = new Vector2(-along.Y, along.X) * (FreeGround.HalfWidth(street) + beside);
            foreach (var foot in (ReadOnlySpan<Vector2>)[place - aside, place + aside])
            {
                if (dice.Next() < 0.66f && Vector2.Distance(foot, label) > LabelLength / 2 && _ground.IsFree(foot, 2, street))
                    Plants.Tree(Wide(foot).Trees, foot, kind, dice);
            }
        }
    }

    /// <summary>A lawn around it, and what is left of hedges and fences.</summary>
    private void DressHouse(FeatureRecord house, Dice dice)
    {
        const float largest = 420;
        (var middle, var along, var half) = Outline.Box(house.Points);
        // The half sides times 4 are the area of the box: 10 by 10 is 400 and gets a garden, 11 by
        // 10 is 440 and gets none.
        if (half.X * half.Y * 4 > largest)
            return;
        var across = new Vector2(-along.Y, along.X);
        // Half the plot: the house's box with 2.5 to 5 m more at its ends and 4 to 8 m more at its
        // sides.
        var room = half + new Vector2(dice.Next(2.5f, 5), dice.Next(4, 8));
        PlotAt(middle, (int)(dice.Next() * s_grass.Length), Corner(-1, -1), Corner(1, -1), Corner(1, 1), Corner(-1, 1));
        // Signs that choose the corner of the plot where hedge or fence begins; the bush below
        // depends on them too.
        float x = dice.Pick(-1f, 1), y = dice.Pick(-1f, 1);
        if (dice.Next() < 0.62f)
        {
            var hedge = dice.Next() < 0.5f;
            var ink = hedge ? Color.Lerp(Color.Hex("#6E9455"), Color.Hex("#8A8F52"), dice.Next()) : dice.Pick(Color.Hex("#B79A74"), Color.Hex("#DCCDB0"));
            // Covers between 30 and 75 percent of the side, so the two ends stay apart, as
            // Plants.Hedge needs.
            Enclose(Corner(x, y), Corner(x * dice.Next(-0.5f, 0.4f), y), hedge, ink);
            if (dice.Next() < 0.6f)
                Enclose(Corner(x, y), Corner(x, y * dice.Next(-0.4f, 0.5f)), hedge, ink);
        }

        // On the same side as the first hedge but near its other corner: that hedge ends at -0.5 x
        // at the latest, the bush stands at -0.82 x.
        var bush = Corner(-0.82f * x, 0.85f * y);
        if (dice.Next() < 0.6f && _ground.IsFree(bush, 1.6f))
            Plants.Bush(Small(bush).Near, bush, dice);

        // Takes shares of the half plot, from -1 to 1, along and across the house. Its x and y
        // hide the outer ones.
        Vector2 Corner(float x, float y) => middle + along * (room.X * x) + across * (room.Y * y);
    }

    /// <summary>
    /// Sets the whole piece or nothing, after a look at both ends and the middle. It goes into the
    /// cell of a, even if b lies in the next.
    /// </summary>
    private void Enclose(Vector2 a, Vector2 b, bool hedge, Color ink)
    {
        if (!_ground.IsFree(a, 1) || !_ground.IsFree(b, 1) || !_ground.IsFree((a + b) / 2, 1))
            return;
        if (hedge)
            Plants.Hedge(Small(a).Near, a, b, ink);
        else
            Remains.Fence(Small(a).Thin, a, b, ink);
    }

    /// <summary>
    /// The counts below are tries within the lake's box. A place that falls on land is dropped and
    /// not drawn again, so a narrow or crooked lake gets fewer things than a round one.
    /// </summary>
    private void DressLake(FeatureRecord lake, Dice dice)
    {
        (var low, var high) = lake.Box();
        var area = (high.X - low.X) * (high.Y - low.Y);
        if (area < 300)
            return;
        // A box of 1900 square metres gives 10 tries; from 95000 on it stays at 500.
        for (var i = 0; i < Math.Min(area / 190, 500); i++)
        {
            var place = Somewhere();
            if (IsWithin(place, 6))
                AddRipple(place, Vector2.UnitX, dice);
        }

        for (var i = 0; i < Math.Min(area / 1500, 60); i++)
        {
            var place = Somewhere();
            if (IsWithin(place, 9))
                Glow.Mist(Wide(place).Mist, place, Vector2.UnitX, dice);
        }

        // Walk takes an open line, so the first point is added again at the end to cover the last
        // stretch of shore.
        for (var ring = 0; ring < lake.RingCount; ring++)
            PlantReeds(lake, [.. lake.Ring(ring), lake.Ring(ring)[0]], dice);
        // Roofs in a row, as they stood along a street.
        for (var village = 0; village < Math.Min(area / 9000, 5); village++)
        {
            Vector2 first = Somewhere(), along = Vector2.Transform(Vector2.UnitX, Matrix3x2.CreateRotation(dice.Next(0, MathF.PI)));
            for (var i = 0; i < 4; i++)
            {
                // The four places are (0, 0), (15, 14), (30, 0) and (45, 14) along and aside: a
                // zigzag on both sides of a lost street. Those on land are left out one by one.
                var place = first + along * (i * 15) + new Vector2(-along.Y, along.X) * (i % 2 * 14);
                if (IsWithin(place, 9))
                    Remains.DrownedRoof(Wide(place).Far, place, along, dice);
            }
        }

        for (var i = 0; i < Math.Clamp(area / 5000, 1, 9); i++)
        {
            var place = Somewhere();
            if (IsWithin(place, 6))
                Remains.Boat(Wide(place).Far, place, dice.Next(0, MathF.Tau), dice);
        }

        Vector2 Somewhere() => new(dice.Next(low.X, high.X), dice.Next(low.Y, high.Y));

        // Looks at the middle and at four points around it, not at the whole circle. The room
        // should exceed the reach of what is set there: 9 for roofs, 6 for boats.
        bool IsWithin(Vector2 place, float room) =>
            lake.Reaches(place, 0) && lake.Reaches(place + new Vector2(room, 0), 0) && lake.Reaches(place - new Vector2(room, 0), 0)
            && lake.Reaches(place + new Vector2(0, room), 0) && lake.Reaches(place - new Vector2(0, room), 0);
    }

    private void DressRiver(FeatureRecord river, Dice dice)
    {
        var half = FreeGround.HalfWidth(river);
        var wide = half > 5;
        foreach ((var place, var along) in Walk(river.Points, wide ? 4.5f : 9))
        {
            // A broad river has no emptier water.
            for (var across = 0f; across <= half; across += BroadRiver)
                AddRipple(place + new Vector2(-along.Y, along.X) * (dice.Next(-0.85f, 0.85f) * half), along, dice);
        }

        PlantReeds(river, river.Points, dice);
        if (!wide)
            return;
        foreach ((var place, var along) in Walk(river.Points, 38))
            Glow.Mist(Wide(place).Mist, place, along, dice);
        foreach ((var place, var along) in Walk(river.Points, 55))
        {
            // Boats lie 2.6 m inside the bank, on either side, and roughly in line with the river.
            var bank = place + new Vector2(-along.Y, along.X) * ((half - 2.6f) * dice.Pick(-1f, 1));
            if (dice.Next() < 0.6f)
                Remains.Boat(Wide(bank).Far, bank, MathF.Atan2(along.Y, along.X) + dice.Next(-0.3f, 0.3f), dice);
        }
    }

    private void LightPark(FeatureRecord park, Dice dice)
    {
        (var low, var high) = park.Box();
        // One try for 260 square metres of the box, 40 at most. The tries alternate between two
        // meshes of fireflies.
        for (var i = 0; i < Math.Min((high.X - low.X) * (high.Y - low.Y) / 260, 40); i++)
        {
            Vector2 place = new(dice.Next(low.X, high.X), dice.Next(low.Y, high.Y));
            if (park.Reaches(place, 0) && _ground.IsFree(place, 1))
                Glow.Firefly(Small(place).Fireflies[i % 2], place, dice);
        }
    }

    /// <summary>Slabs in a pattern, a few lamps, and cars that nobody fetched.</summary>
    private void DressSquare(FeatureRecord square, Dice dice)
    {
        const int lampEvery = 5;
        const float half = 0.9f, step = SlabGrid, chanceOfCar = 0.03f;
        (var low, var high) = square.Box();
        // Slabs lie on a grid of the whole tile, not of the square: at 640 m the step is 10 m, and
        // a square from 101 m on starts with index 11, at 110 m.
        for (var y = (int)MathF.Ceiling(low.Y / size * step); y <= high.Y / size * step; y++)
        {
            for (var x = (int)MathF.Ceiling(low.X / size * step); x <= high.X / size * step; x++)
            {
                var place = new Vector2(x, y) * (size / step);
                Vector2 east = place + new Vector2(half, 0), north = place + new Vector2(0, half), west = place - new Vector2(half, 0), south = place - new Vector2(0, half);
                // All four tips must lie on the square, or slabs would stick out over its edge.
                if (!square.Reaches(east, 0) || !square.Reaches(north, 0) || !square.Reaches(west, 0) || !square.Reaches(south, 0))
                    continue;
                Wide(place).Slabs.Flat(Color.White, 0, east, north, west, south);
                // The slab is already laid: lack of room only keeps lamps and cars away.
                if (!_ground.IsFree(place, 3, square))
                    continue;
                // Counts in the tile's grid as well, so the lamps of neighbouring squares stand in
                // the same rows.
                if (x % lampEvery == 0 && y % lampEvery == 0)
                    Remains.Lamp(Small(place), Wide(place).Light, place, Vector2.UnitX, 4.2f, dice.Next() < 0.7f);
                else if (dice.Next() < chanceOfCar)
                    Remains.Car(Small(place).Near, place, Vector2.Transform(Vector2.UnitY, Matrix3x2.CreateRotation(dice.Next(-0.3f, 0.3f))), dice);
            }
        }
    }

    private void AddRipple(Vector2 place, Vector2 along, Dice dice)
    {
        // Both are half sizes: a slim diamond 3.2 to 10 m long and 0.56 m wide, stretched along
        // the given direction.
        Vector2 length = along * dice.Next(1.6f, 5), width = new Vector2(-along.Y, along.X) * 0.28f;
        Small(place).Ripples.Flat(dice.Pick(Color.White, new Color(0.93f, 0.97f, 0.97f)), 0, place - length, place - width, place + length, place + width);
    }

    private void PlantReeds(FeatureRecord water, Vector2[] shore, Dice dice)
    {
        // For a river the shore is its middle line, so this leads out to the bank. The side is
        // drawn for each tuft.
        var away = FreeGround.HalfWidth(water) + 0.6f;
        foreach ((var place, var along) in Walk(shore, 6.5f))
        {
            var foot = place + new Vector2(-along.Y, along.X) * (away * dice.Pick(-1f, 1)) + along * dice.Next(-2f, 2);
            if (dice.Next() < 0.7f && _ground.IsFree(foot, 1, water))
                Plants.Reed(Small(foot).Thin, foot, dice);
        }
    }

    /// <summary>Low ground stands under water, as far as streets and houses let it.</summary>
    private void Flood()
    {
        const float wet = 0.73f, rim = 1.8f;
        const int corners = 7, seed = 115;
        // Shared by all pools, which is fine as all corners are written anew before they are used.
        Span<Vector2> shore = stackalloc Vector2[corners], pool = stackalloc Vector2[corners];
        foreach ((var place, var dice) in Grid(FloodGrid, 1))
        {
            // The tile's own rows run southwards.
            var low = PlaceNumbers.Noise((tile.X + place.X / size) * 3.3, (place.Y / size - tile.Y) * 3.3, seed);
            // The noise is read at the place's position in the whole map, 3.3 hills to a tile, so
            // wet ground goes on across the border into the next tile.
            if (low < wet)
                continue;
            // The radius starts at 12 m where the ground is just wet enough; 0.83 gives 17 m, and
            // the top value of 1 gives 25.5 m.
            var radius = 12 + (low - wet) * 50;
            for (var i = 0; i < corners; i++)
            {
                (var sin, var cos) = MathF.SinCos(i * MathF.Tau / corners);
                // One draw serves both outlines, so the shore is 1.8 m wider than the pool at each
                // corner, however ragged they are.
                var reach = radius * dice.Next(0.85f, 1.2f);
                pool[i] = place + new Vector2(cos, sin) * reach;
                shore[i] = place + new Vector2(cos, sin) * (reach + rim);
            }

            var cell = Wide(place);
            cell.Shore.Flat(new Color(0.86f, 0.9f, 0.82f), 0, shore);
            cell.Flood.Flat(Color.White, 0, pool);
            var edge = pool[(int)(dice.Next() * corners)];
            if (_ground.IsFree(edge, 1.5f))
                Plants.Reed(Small(edge).Thin, edge, dice);
        }
    }

    /// <summary>Where nothing stands: patches of another grass, bushes, single trees, hay that nobody fetched.</summary>
    private void GrowWild()
    {
        const int corners = 6;
        Span<Vector2> patch = stackalloc Vector2[corners];
        foreach ((var place, var dice) in Grid(WildGrid, 2))
        {
            // One number decides it all: below 0.42 a patch, then 6 percent bushes, 10 trees, 5
            // dead trees and 5 hay. The rest stays empty, as do places without 5 m of room.
            // Patches lie flat and need no room.
            var pick = dice.Next();
            if (pick < 0.42f)
            {
                float radius = dice.Next(5f, 12), flat = dice.Next(0.45f, 0.8f);
                var turn = Matrix3x2.CreateRotation(dice.Next(0, 3));
                for (var i = 0; i < corners; i++)
                {
                    (var sin, var cos) = MathF.SinCos(i * MathF.Tau / corners);
                    // A circle is flattened first and turned afterwards, or all patches would be
                    // stretched the same way. Each corner then moves in or out by up to a fifth.
                    patch[i] = place + Vector2.Transform(new Vector2(cos, sin * flat), turn) * (radius * dice.Next(0.8f, 1.2f));
                }

                PlotAt(place, (int)(dice.Next() * s_grass.Length), patch);
            }
            else if (pick < 0.68f && _ground.IsFree(place, 5))
            {
                // Trees further down get kinds 0 to 3, so the tall one of Plants.Tree does not
                // grow here.
                if (pick < 0.48f)
                    Plants.Bush(Small(place).Near, place, dice);
                else if (pick < 0.58f)
                    Plants.Tree(Wide(place).Trees, place, (int)(dice.Next() * 4), dice);
                else if (pick < 0.63f)
                    Plants.DeadTree(Small(place).Near, place, dice);
                else
                    Small(place).Near.Spin(place, 6, dice.Next(0, 3), (0, 1.3f, Color.Hex("#8E8A7A")), (0.9f, 1.1f, Color.Hex("#A6A08C")), (1.4f, 0, Color.Hex("#7E9A5A")));
            }
        }
    }

    /// <summary>
    /// The tone picks both the mesh and its ink, so Plots needs a mesh for each entry of s_grass.
    /// </summary>
    private void PlotAt(Vector2 place, int tone, params ReadOnlySpan<Vector2> corners) => Wide(place).Plots[tone].Flat(s_grass[tone], 0, corners);

    /// <summary>One place in each cell of a grid that belongs to the tile, wherever the session began.</summary>
    private IEnumerable<(Vector2 Place, Dice Dice)> Grid(int cells, int kind)
    {
        for (var y = 0; y < cells; y++)
        {
            for (var x = 0; x < cells; x++)
            {
                // The seed counts cells over all tiles, which gives each its own numbers; kind
                // keeps floods at 1 and wild growth at 2 apart. The caller goes on drawing from
                // the dice that placed the point.
                var dice = new Dice(tile.X * cells + x, tile.Y * cells + y, kind);
                yield return (new Vector2(x + dice.Next(), y + dice.Next()) * (size / cells), dice);
            }
        }
    }

    /// <summary>Places at equal steps along a line, beginning at half a step, and the direction there.</summary>
    private static IEnumerable<(Vector2 Place, Vector2 Along)> Walk(Vector2[] line, float step)
    {
        // Distance from the start of the current stretch to the next place. What is left over is
        // carried round corners: with step 10 and stretches of 12 and 9, places lie 5 into the
        // first and 3 into the second.
        var left = step / 2;
        for (var i = 1; i < line.Length; i++)
        {
            var way = line[i] - line[i - 1];
            var length = way.Length();
            // It is never below 0, so a stretch of no length skips the loop and its divisions. A
            // line no longer than half a step yields nothing.
            for (; left < length; left += step)
                yield return (line[i - 1] + way / length * left, way / length);
            left -= length;
        }
    }
}
