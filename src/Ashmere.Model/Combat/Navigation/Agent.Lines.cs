namespace Ashmere.RVO;

using Korvane.Sdk.Math;
using static RVOMath;

/// <summary>The borders that neighbours draw among the agent's velocities.</summary>
public sealed partial class Agent
{
    private static readonly FixedPoint s_half = 0.5;

    /// <summary>
    /// What leads into the edge within the horizon is a cone cut off in front: two legs that just pass its ends, and the
    /// edge between them, scaled down to velocities. The border is the side of it nearest to the current velocity.
    /// </summary>
    private void AvoidEdge(Obstacle left, Obstacle right)
    {
        var toLeft = left.point_ - position_;
        var toRight = right.point_ - position_;
        var edge = right.point_ - left.point_;
        var lengthSq = absSq(edge);
        var perSecond = 1 / timeHorizonObst_;
        if ((_simulator.DivByZeroFixEnabled && lengthSq == 0) || IsAvoided(perSecond * toLeft, perSecond * toRight, perSecond * radius_))
            return;

        var distLeftSq = absSq(toLeft);
        var distRightSq = absSq(toRight);
        var radiusSq = sqr(radius_);
        var s = -toLeft * edge / lengthSq;
        var distLineSq = absSq(-toLeft - s * edge);

        // Already touching: at a corner that points inwards, the next edge has its say.
        if (s < 0 && distLeftSq <= radiusSq)
        {
            if (left.convex_)
                AddLine(default, normalize(new FixedVec2(-toLeft.Y, toLeft.X)));
            return;
        }
        if (s > 1 && distRightSq <= radiusSq)
        {
            if (right.convex_ && det(toRight, right.direction_) >= 0)
                AddLine(default, normalize(new FixedVec2(-toRight.Y, toRight.X)));
            return;
        }
        if (s >= 0 && s < 1 && distLineSq <= radiusSq)
        {
            AddLine(default, -left.direction_);
            return;
        }

        // Seen along the edge, one corner hides the other.
        if (distLineSq <= radiusSq && (s < 0 || s > 1))
        {
            var corner = s < 0 ? left : right;
            if (!corner.convex_)
                return;

            (left, right) = (corner, corner);
            (toLeft, distLeftSq) = (toRight, distRightSq) = s < 0 ? (toLeft, distLeftSq) : (toRight, distRightSq);
        }

        // A leg at a corner that points inwards goes on along the edge, and none leads into the neighbouring edge.
        var leftLeg = left.convex_ ? PassOnLeft(toLeft, distLeftSq, radius_, sqrt(distLeftSq - radiusSq)) : -left.direction_;
        var rightLeg = right.convex_ ? PassOnRight(toRight, distRightSq, radius_, sqrt(distRightSq - radiusSq)) : left.direction_;
        var isLeftForeign = left.convex_ && det(leftLeg, -left.previous_.direction_) >= 0;
        var isRightForeign = right.convex_ && det(rightLeg, right.direction_) <= 0;
        if (isLeftForeign)
            leftLeg = -left.previous_.direction_;
        if (isRightForeign)
            rightLeg = right.direction_;

        var leftEnd = perSecond * toLeft;
        var rightEnd = perSecond * toRight;
        var front = rightEnd - leftEnd;
        var margin = radius_ * perSecond;
        var t = left == right ? s_half : (velocity_ - leftEnd) * front / absSq(front);
        var alongLeft = (velocity_ - leftEnd) * leftLeg;
        var alongRight = (velocity_ - rightEnd) * rightLeg;
        if ((t < 0 && alongLeft < 0) || (left == right && alongLeft < 0 && alongRight < 0))
        {
            AddRoundEnd(leftEnd, margin);
            return;
        }
        if (t > 1 && alongRight < 0)
        {
            AddRoundEnd(rightEnd, margin);
            return;
        }

        var frontSq = t < 0 || t > 1 || left == right ? FixedPoint.MaxValue : absSq(velocity_ - (leftEnd + t * front));
        var leftSq = alongLeft < 0 ? FixedPoint.MaxValue : absSq(velocity_ - (leftEnd + alongLeft * leftLeg));
        var rightSq = alongRight < 0 ? FixedPoint.MaxValue : absSq(velocity_ - (rightEnd + alongRight * rightLeg));
        if (frontSq <= leftSq && frontSq <= rightSq)
            AddSide(leftEnd, -left.direction_, margin);
        else if (leftSq <= rightSq && !isLeftForeign)
            AddSide(leftEnd, leftLeg, margin);
        else if (leftSq > rightSq && !isRightForeign)
            AddSide(rightEnd, -rightLeg, margin);
    }

    /// <summary>Both evade by half of what would keep them apart within the horizon, or, once they touch, within this step.</summary>
    private void AvoidAgent(Agent other)
    {
        var toOther = other.position_ - position_;
        var approach = velocity_ - other.velocity_;
        var distSq = absSq(toOther);
        var radii = radius_ + other.radius_;
        var radiiSq = sqr(radii);
        var touches = distSq <= radiiSq;
        var perSecond = 1 / (touches ? _simulator.timeStep_ : timeHorizon_);

        var w = approach - perSecond * toOther;
        var wSq = absSq(w);
        var towards = w * toOther;
        FixedVec2 direction;
        FixedVec2 change;
        if (touches || (towards < 0 && sqr(towards) > radiiSq * wSq))
        {
            var length = sqrt(wSq);
            var outwards = w / length;
            direction = new FixedVec2(outwards.Y, -outwards.X);
            change = (radii * perSecond - length) * outwards;
        }
        else
        {
            var leg = sqrt(distSq - radiiSq);
            direction = det(toOther, w) > 0 ? PassOnLeft(toOther, distSq, radii, leg) : -PassOnRight(toOther, distSq, radii, leg);
            change = approach * direction * direction - approach;
        }
        AddLine(velocity_ + s_half * change, direction);
    }

    private bool IsAvoided(FixedVec2 leftEnd, FixedVec2 rightEnd, FixedPoint margin)
    {
        foreach (var line in orcaLines_)
            if (det(leftEnd - line.point, line.direction) - margin >= -RVO_EPSILON
                && det(rightEnd - line.point, line.direction) - margin >= -RVO_EPSILON)
                return true;
        return false;
    }

    /// <summary>The direction that just passes a disc on its left, with <paramref name="leg"/> the way to where it touches.</summary>
    private static FixedVec2 PassOnLeft(FixedVec2 to, FixedPoint distSq, FixedPoint radius, FixedPoint leg) =>
        new FixedVec2(to.X * leg - to.Y * radius, to.X * radius + to.Y * leg) / distSq;

    private static FixedVec2 PassOnRight(FixedVec2 to, FixedPoint distSq, FixedPoint radius, FixedPoint leg) =>
        new FixedVec2(to.X * leg + to.Y * radius, to.Y * leg - to.X * radius) / distSq;

    private void AddRoundEnd(FixedVec2 center, FixedPoint margin)
    {
        var outwards = normalize(velocity_ - center);
        AddLine(center + margin * outwards, new FixedVec2(outwards.Y, -outwards.X));
    }

    private void AddSide(FixedVec2 end, FixedVec2 direction, FixedPoint margin) =>
        AddLine(end + margin * new FixedVec2(-direction.Y, direction.X), direction);

    private void AddLine(FixedVec2 point, FixedVec2 direction) => orcaLines_.Add(new Line { point = point, direction = direction });
}
