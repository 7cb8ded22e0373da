namespace Ashmere.RVO;

using Korvane.Sdk.Math;
using static RVOMath;

/// <summary>The choice of the best velocity that all borders allow.</summary>
public sealed partial class Agent
{
    /// <summary>The best velocity on one border that all before it allow. False when there is none.</summary>
    private static bool linearProgram1(
        List<Line> lines, int lineNo, FixedPoint maxSpeed, FixedVec2 optVelocity, bool directionOpt, ref FixedVec2 result)
    {
        var line = lines[lineNo];
        var middle = line.point * line.direction;
        var discriminant = sqr(middle) + sqr(maxSpeed) - absSq(line.point);
        if (discriminant < 0)
            return false;

        var reach = sqrt(discriminant);
        var from = -middle - reach;
        var to = -middle + reach;
        for (var i = 0; i < lineNo; i++)
        {
            var other = lines[i];
            var denominator = det(line.direction, other.direction);
            var numerator = det(other.direction, line.point - other.point);
            if (fabs(denominator) <= RVO_EPSILON)
            {
                if (numerator < 0)
                    return false;
                continue;
            }

            var t = numerator / denominator;
            if (denominator >= 0)
                to = FixedPoint.Min(to, t);
            else
                from = FixedPoint.Max(from, t);
            if (from > to)
                return false;
        }

        var best = directionOpt
            ? optVelocity * line.direction > 0 ? to : from
            : FixedPoint.Clamp(line.direction * (optVelocity - line.point), from, to);
        result = line.point + best * line.direction;
        return true;
    }

    /// <summary>
    /// The best velocity that all borders allow: the nearest to a wanted one, or the farthest in a direction. Returns
    /// their number, or that of the first border that can't be kept, with the best for those before it.
    /// </summary>
    private static int linearProgram2(
        List<Line> lines, FixedPoint maxSpeed, FixedVec2 optVelocity, bool directionOpt, ref FixedVec2 result)
    {
        if (directionOpt)
            result = optVelocity * maxSpeed;
        else if (absSq(optVelocity) > sqr(maxSpeed))
            result = normalize(optVelocity) * maxSpeed;
        else
            result = optVelocity;

        for (var i = 0; i < lines.Count; i++)
            if (det(lines[i].direction, lines[i].point - result) > 0
                && !linearProgram1(lines, i, maxSpeed, optVelocity, directionOpt, ref result))
                return i;
        return lines.Count;
    }

    /// <summary>In a dense crowd nothing keeps all borders: crosses those of agents by as little as it can, and those of obstacles never.</summary>
    private void linearProgram3(int obstacleLines, int beginLine)
    {
        var projections = _simulator.projections_;
        FixedPoint distance = default;
        for (var i = beginLine; i < orcaLines_.Count; i++)
        {
            var line = orcaLines_[i];
            if (det(line.direction, line.point - _newVelocity) <= distance)
                continue;

            projections.Clear();
            for (var j = 0; j < int.Max(i, obstacleLines); j++)
            {
                var other = orcaLines_[j];
                if (j < obstacleLines)
                    projections.Add(other);
                else if (Between(line, other) is { } between)
                    projections.Add(between);
            }

            var inwards = new FixedVec2(-line.direction.Y, line.direction.X);
            var velocity = _newVelocity;
            // It fails only where rounding makes it: then the present velocity is as good as it gets.
            if (linearProgram2(projections, maxSpeed_, inwards, directionOpt: true, ref velocity) == projections.Count)
                _newVelocity = velocity;
            distance = det(line.direction, line.point - _newVelocity);
        }
    }

    /// <summary>Where both are crossed by the same distance; none when they face the same way.</summary>
    private static Line? Between(Line line, Line other)
    {
        FixedVec2 point;
        var determinant = det(line.direction, other.direction);
        if (fabs(determinant) > RVO_EPSILON)
            point = line.point + det(other.direction, line.point - other.point) / determinant * line.direction;
        else if (line.direction * other.direction > 0)
            return null;
        else
            point = s_half * (line.point + other.point);
        return new Line { point = point, direction = normalize(other.direction - line.direction) };
    }
}
