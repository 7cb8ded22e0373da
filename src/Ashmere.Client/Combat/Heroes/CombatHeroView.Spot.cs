/*
 * Finds the calmest place across the screen and keeps walking targets between the side boundaries.
 * UpdateBestHorizontalWorldPos fills the heat map, lets FindCoolest search it from the hero's own
 * bucket and turns the result into a place on the ground, kept in _best. The movement code reads
 * _best to step aside, to duck and, by way of GetMovementTarget, to bend longer ways. It has to
 * run before them in a frame.
 */
namespace Ashmere.Combat;

using Korvane.Sdk.Math;

// A companion keeps out of the way of what the player sees coming: it looks for the calmest place along the line.
public sealed partial class CombatHeroView
{
    private const int Buckets = 100, FirstSpot = 15, LeftEdge = 5, RightEdge = 95;
    private const float MostHeat = 60, Spread = 0.9f;

    /// <summary>
    /// One array, cleared and filled again for each search. Index 0 is the left end of the screen.
    /// </summary>
    private readonly float[] _heatMap = new float[Buckets];
    private HorizontalPosition _best;

    public Vector3 ClampTheTargetInsideBoundaries(Vector3 desiredTarget)
    {
        // Keeps one and a half radii from the boundary: at X = -3 and a radius of 0.4 the hero
        // gets no farther left than -2.4.
        var margin = (float)NavigationModel!.Radius * 1.5f;
        if (IntersectsFromLeft(desiredTarget, out var left) && desiredTarget.X < left.X + margin)
            return desiredTarget with { X = left.X + margin };
        return IntersectsFromRight(desiredTarget, out var right) && desiredTarget.X > right.X - margin
            ? desiredTarget with { X = right.X - margin }
            : desiredTarget;
    }

    public bool IntersectsFromLeft(Vector3 target, out Vector2 intersection) => Intersects(_combat!.LeftSideBoundaries, target, out intersection);

    public bool IntersectsFromRight(Vector3 target, out Vector2 intersection) => Intersects(_combat!.RightSideBoundaries, target, out intersection);

    private static bool Intersects(List<Vector3> side, Vector3 target, out Vector2 intersection)
    {
        // A second point beside the target makes a line along X. A side is a chain of three
        // points, and its second stretch is tried when the first isn't met.
        var beside = target + Vector3.UnitX;
        return CombatUtils.IntersectingLines(side[0], side[1], target, beside, out intersection)
            || CombatUtils.IntersectingLines(side[1], side[2], target, beside, out intersection);
    }

    private void UpdateBestHorizontalWorldPos()
    {
        // With AR on, _best keeps the heat of 0 from Restart, so heat never makes the hero duck.
        if (_isAREnabled)
            return;
        var camera = _combat!.CombatCamera;
        var width = camera.PixelSize.X;
        var own = camera.WorldToScreen(Transform.Position);
        CalculateHeatMap(camera, width);
        (var index, var heat) = FindCoolest(_heatMap, Bucket(own.X, width));
        var ray = camera.RayThrough(new Vector2((float)index / Buckets * width, own.Y));
        // How far along the ray the ground at Y = 0 lies: from a height of 10 with a direction of
        // -0.5 that is 20. A level ray would divide by zero, so its origin is taken.
        var way = MathF.Abs(ray.Direction.Y) < 1e-6f ? 0 : -ray.Origin.Y / ray.Direction.Y;
        _best = new HorizontalPosition(index, heat, ClampTheTargetInsideBoundaries(ray.At(way)));
    }

    /// <summary>The way to the calmest place is part of every other way.</summary>
    private FixedVec2 GetMovementTarget(FixedVec2 target)
    {
        if (_isAREnabled)
            return target;
        Vector3 place = Transform.Position, destination = new((float)target.X, 0, (float)target.Y);
        // The sideways part counts fully when the goal lies 1 or more ahead, by half at 0.5, and
        // not at all on a retreat. The next line keeps the hero from passing the goal's depth.
        var wanted = destination + (_best.WorldPos - place) * Math.Clamp(destination.Z - place.Z, 0, 1);
        return NavigationObstacle.Ground(ClampTheTargetInsideBoundaries(wanted with { Z = MathF.Min(wanted.Z, destination.Z) }));
    }

    /// <summary>
    /// At a width of 1000, 337 falls into bucket 34. Places off the screen count for the outermost
    /// buckets.
    /// </summary>
    private static int Bucket(float x, float width) => Math.Clamp((int)MathF.Round(x / width * Buckets), 0, Buckets - 1);

    private void CalculateHeatMap(Camera camera, float width)
    {
        Array.Clear(_heatMap);
        // Animals don't mind rotlings; for them the edges alone are hot.
        if (!Model!.IsAnimal)
        {
            var player = _combat!.PlayerView.Transform.Position;
            foreach (var rotling in _combat.Rotlings)
            {
                var place = rotling.Transform.Position;
                // Nearness to the player makes the heat, not nearness to this hero: 20 away gives
                // 40, and from 60 on nothing.
                AddHeat(_heatMap, Bucket(camera.WorldToScreen(place).X, width), MostHeat * Math.Clamp(1 - Vector3.Distance(player, place) / MostHeat, 0, 1));
            }
        }

        // Heats the five leftmost buckets and the four rightmost, from 60 at the very edge down by
        // a tenth per bucket: 60, 54, 48.6 and so on.
        var edge = MostHeat;
        for (var i = 0; i < LeftEdge; i++, edge *= Spread)
        {
            _heatMap[i] += edge;
            if (Buckets - 1 - i > RightEdge)
                _heatMap[Buckets - 1 - i] += edge;
        }
    }

    internal static void AddHeat(float[] map, int bucket, float heat)
    {
        map[bucket] += heat;
        var away = 0;
        while (heat > 1)
        {
            // A tenth is lost per bucket, so 10 gives 9 and then 8.1 on both sides. The floor of 1
            // ends the loop. What would fall beyond an end gathers in the last bucket there.
            heat = MathF.Max(heat * Spread, 1);
            away++;
            map[Clamp(bucket - away)] += heat;
            map[Clamp(bucket + away)] += heat;
        }

        map[Clamp(bucket - away + 1)] -= heat;
        map[Clamp(bucket + away + 1)] -= heat;

        static int Clamp(int index) => Math.Clamp(index, 0, Buckets - 1);
    }

    /// <summary>Looks to both sides from where the hero stands. Hot places on the way use up what it dares.</summary>
    internal static (int Index, float Heat) FindCoolest(float[] map, int start)
    {
        (var left, var leftHeat) = Look(-1);
        (var right, var rightHeat) = Look(1);
        // At equal heat the shorter way wins, and the right side if both are equally long.
        var goesLeft = leftHeat < rightHeat || (leftHeat == rightHeat && start - left < right - start);
        return goesLeft ? (left, leftHeat) : (right, rightHeat);

        (int, float) Look(int step)
        {
            var best = start;
            float budget = Buckets;
            // From a start of 10, a bucket of 50 costs 40 of the budget of 100, and a second one
            // leaves 20. As 50 - 20 is more than 10, the look ends there, and calmer places behind
            // stay unseen.
            for (var i = start; i + step is >= 0 and < Buckets && map[i] - budget <= map[start];)
            {
                i += step;
                // Being strictly cooler is required, so of equal places the nearest to the start
                // is kept.
                if (map[i] < map[best])
                    best = i;
                if (map[i] > map[start])
                    budget -= MathF.Min(map[i] - map[start], budget);
            }

            return (best, map[best]);
        }
    }

    /// <summary>A place on the line, and how hot it is there.</summary>
    private readonly record struct HorizontalPosition(int HeatMapIndex, float HeatValue, Vector3 WorldPos);
}
