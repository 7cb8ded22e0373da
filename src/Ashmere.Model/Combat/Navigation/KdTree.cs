/*
 * Keeps two trees for a Simulator: one over its agents, in arrays that are reused between builds,
 * and one over its obstacle edges, in linked nodes. Each has to be built before its queries and
 * again once what it describes has changed, since queries read only the boxes and links stored by
 * the last build. A query goes down the nearer side first and skips the other when it is out of
 * range. What it finds goes to the agent's own insert methods, which keep the sorted lists.
 * Building the obstacle tree also changes the simulator, because cut edges add new obstacles to
 * it.
 */
namespace Ashmere.RVO;

using Korvane.Sdk.Math;
using static RVOMath;

/// <summary>Finds agents and edges near a point without asking all of them.</summary>
internal sealed class KdTree(Simulator simulator)
{
    /// <summary>
    /// Building and searching both tell a leaf by this count alone, so they must use the same
    /// number.
    /// </summary>
    private const int MAX_LEAF_SIZE = 10;

    /// <summary>Bounds the depth for figures that stand on one spot, and with it the nodes of a tree.</summary>
    private const int MaxRecursionDepth = 100;

    private static readonly FixedPoint s_half = 0.5;

    private readonly Simulator _simulator = simulator;
    /// <summary>
    /// An own array, because Split reorders it; nodes refer to ranges in it.
    /// </summary>
    private Agent[] _agents = [];
    private AgentTreeNode[] _agentTree = [];
    private ObstacleTreeNode? _obstacleTree;
    /// <summary>
    /// Counts the calls of one whole build, as nothing lowers it on return; both builds start it at
    /// 0.
    /// </summary>
    private int _recursionCount;

    public void Clear(bool agentsOnly = false)
    {
        _agents = [];
        _agentTree = [];
        if (!agentsOnly)
            _obstacleTree = null;
    }

    /// <summary>Agents move little in one step, so the order of the last tree is nearly that of the next.</summary>
    public void buildAgentTree()
    {
        // Only the number is compared. Where agents are exchanged and their number stays the same,
        // Clear has to come first, so that the empty arrays force a new copy.
        if (_agents.Length != _simulator.agents_.Count)
        {
            _agents = [.. _simulator.agents_];
            _agentTree = new AgentTreeNode[2 * _agents.Length];
        }
        _recursionCount = 0;
        if (_agents.Length > 0)
            BuildAgentNode(0, _agents.Length, 0);
    }

    public void buildObstacleTree()
    {
        _recursionCount = 0;
        // Works on a copy, because Cut appends to the simulator's list while the loop in
        // BuildObstacleNode is still going over this one.
        _obstacleTree = BuildObstacleNode([.. _simulator.obstacles_]);
    }

    /// <summary>Tells the agent of all others in range, which it may narrow meanwhile.</summary>
    public void computeAgentNeighbors(Agent agent, ref FixedPoint rangeSq) => FindAgents(agent, ref rangeSq, 0);

    public void computeObstacleNeighbors(Agent agent, FixedPoint rangeSq) => FindEdges(agent, rangeSq, _obstacleTree);

    public bool queryVisibility(FixedVec2 point1, FixedVec2 point2, FixedPoint radius) =>
        IsFree(point1, point2, sqr(radius), _obstacleTree);

    /// <summary>
    /// Fills the node for the agents from begin up to, but not including, end. The range can't be
    /// empty, as the box starts from its first agent.
    /// </summary>
    private void BuildAgentNode(int begin, int end, int index)
    {
        if (++_recursionCount > MaxRecursionDepth)
            return;

        ref var node = ref _agentTree[index];
        node.begin_ = begin;
        node.end_ = end;
        node.minX_ = node.maxX_ = _agents[begin].position_.X;
        node.minY_ = node.maxY_ = _agents[begin].position_.Y;
        for (var i = begin + 1; i < end; i++)
        {
            var position = _agents[i].position_;
            node.minX_ = FixedPoint.Min(node.minX_, position.X);
            node.maxX_ = FixedPoint.Max(node.maxX_, position.X);
            node.minY_ = FixedPoint.Min(node.minY_, position.Y);
            node.maxY_ = FixedPoint.Max(node.maxY_, position.Y);
        }
        if (end - begin <= MAX_LEAF_SIZE)
            return;

        // All may stand on one spot, and a node without agents has no place.
        var middle = int.Max(Split(node), begin + 1);
        // A subtree over n agents has at most 2n - 1 nodes, so the right child begins behind the
        // room reserved for the left one. With 12 agents at index 0, 5 of them on the left, the
        // children are at 1 and 10. This is also why the array has twice as many nodes as agents.
        node.left_ = index + 1;
        node.right_ = index + 2 * (middle - begin);
        BuildAgentNode(begin, middle, node.left_);
        BuildAgentNode(middle, end, node.right_);
    }

    /// <summary>Moves the agents on the lower half of the wider side to the front and returns where the others begin.</summary>
    private int Split(in AgentTreeNode node)
    {
        var alongX = node.maxX_ - node.minX_ > node.maxY_ - node.minY_;
        var border = s_half * (alongX ? node.maxX_ + node.minX_ : node.maxY_ + node.minY_);
        var left = node.begin_;
        var right = node.end_;
        // Whatever is before left is below the border, and whatever is from right on is not.
        // Positions 1, 9, 2, 8 with the border 5 become 1, 2, 9, 8, and the result is 2.
        while (left < right)
        {
            while (left < right && IsBelow(_agents[left]))
                left++;
            while (right > left && !IsBelow(_agents[right - 1]))
                right--;
            if (left < right)
            {
                (_agents[left], _agents[right - 1]) = (_agents[right - 1], _agents[left]);
                left++;
                right--;
            }
        }
        // The largest position is not below the middle, so the upper part has at least one agent;
        // the lower part can be empty.
        return left;

        bool IsBelow(Agent agent) => (alongX ? agent.position_.X : agent.position_.Y) < border;
    }

    /// <summary>
    /// Reads the node without asking whether it exists, so a tree with at least one agent must have
    /// been built.
    /// </summary>
    private void FindAgents(Agent agent, ref FixedPoint rangeSq, int index)
    {
        ref readonly var node = ref _agentTree[index];
        if (node.end_ - node.begin_ <= MAX_LEAF_SIZE)
        {
            for (var i = node.begin_; i < node.end_; i++)
                agent.insertAgentNeighbor(_agents[i], ref rangeSq);
            return;
        }

        var (near, far) = (node.left_, node.right_);
        var (nearSq, farSq) = (DistanceSq(_agentTree[near], agent.position_), DistanceSq(_agentTree[far], agent.position_));
        // At equal distances, as inside both boxes, the right child comes first. This order
        // matters: the agent keeps equally distant neighbours in the order they come, and a full
        // list turns later ones away.
        if (nearSq >= farSq)
            (near, far, nearSq, farSq) = (far, near, farSq, nearSq);

        if (nearSq < rangeSq)
            FindAgents(agent, ref rangeSq, near);
        // The search of the near side may have narrowed the range by now, which often saves this
        // one.
        if (farSq < rangeSq)
            FindAgents(agent, ref rangeSq, far);
    }

    /// <summary>
    /// Squared distance from the point to the box, 0 inside it. On each axis at most one of the two
    /// terms is above 0: for X from 2 to 5, Y from 0 to 1 and the point (8, 3) it is 9 + 4 = 13.
    /// </summary>
    private static FixedPoint DistanceSq(in AgentTreeNode node, FixedVec2 point) =>
        sqr(FixedPoint.Max(0, node.minX_ - point.X)) + sqr(FixedPoint.Max(0, point.X - node.maxX_))
        + sqr(FixedPoint.Max(0, node.minY_ - point.Y)) + sqr(FixedPoint.Max(0, point.Y - node.maxY_));

    /// <summary>Divides by the edge that leaves the fewest on its fuller side, and cuts those that lie across it.</summary>
    private ObstacleTreeNode? BuildObstacleNode(List<Obstacle> obstacles)
    {
        if (++_recursionCount > MaxRecursionDepth || obstacles.Count == 0)
            return null;

        var splitter = obstacles[FindSplitter(obstacles)];
        var left = new List<Obstacle>();
        var right = new List<Obstacle>();
        foreach (var edge in obstacles)
        {
            if (edge == splitter)
                continue;

            var (start, end) = SidesOf(splitter, edge);
            // The tolerance keeps edges that merely touch the splitter's line from being cut. One
            // that lies along the line passes both tests and goes left, as FindSplitter counts it
            // too.
            if (start >= -RVO_EPSILON && end >= -RVO_EPSILON)
            {
                left.Add(edge);
            }
            else if (start <= RVO_EPSILON && end <= RVO_EPSILON)
            {
                right.Add(edge);
            }
            else
            {
                // Here the ends are clearly on opposite sides. Cut shortens the edge itself, so it
                // goes where its start is and the rest goes to the other side.
                var rest = Cut(edge, splitter);
                (start > 0 ? left : right).Add(edge);
                (start > 0 ? right : left).Add(rest);
            }
        }
        return new ObstacleTreeNode { obstacle_ = splitter, left_ = BuildObstacleNode(left), right_ = BuildObstacleNode(right) };
    }

    private static int FindSplitter(List<Obstacle> obstacles)
    {
        var best = 0;
        // Worse than any real result, since an edge leaves at most one fewer than all on a side;
        // so the first candidate is always accepted.
        var fewest = new FloatPair(obstacles.Count, obstacles.Count);
        for (var i = 0; i < obstacles.Count; i++)
        {
            var (left, right) = (0, 0);
            FloatPair sizes = default;
            for (var j = 0; j < obstacles.Count; j++)
            {
                if (i == j)
                    continue;

                var (start, end) = SidesOf(obstacles[i], obstacles[j]);
                var isLeft = start >= -RVO_EPSILON && end >= -RVO_EPSILON;
                var isRight = !isLeft && start <= RVO_EPSILON && end <= RVO_EPSILON;
                // An edge that would be cut counts on both sides: 3 on the left, 1 on the right
                // and 1 across give 4 and 2.
                left += isRight ? 0 : 1;
                right += isLeft ? 0 : 1;
                sizes = new FloatPair(int.Max(left, right), int.Min(left, right));
                // The counts only grow, so this candidate can't win any more. On a tie the earlier
                // one stays.
                if (sizes >= fewest)
                    break;
            }
            if (sizes < fewest)
                (best, fewest) = (i, sizes);
        }
        return best;
    }

    private static (FixedPoint Start, FixedPoint End) SidesOf(Obstacle splitter, Obstacle edge) =>
        (leftOf(splitter.point_, splitter.next_.point_, edge.point_), leftOf(splitter.point_, splitter.next_.point_, edge.next_.point_));

    /// <summary>Ends the edge where it meets the line of the splitter and returns the rest of it.</summary>
    private Obstacle Cut(Obstacle edge, Obstacle splitter)
    {
        var line = splitter.next_.point_ - splitter.point_;
        var end = edge.next_;
        // The share of the edge before the line: with its start 3 to one side and its end 1 to the
        // other, 3 / 4. The divisor isn't 0, because only edges with ends on opposite sides get
        // here.
        var t = det(line, edge.point_ - splitter.point_) / det(line, edge.point_ - end.point_);
        // The id is the index the new edge gets in the list, so it must be taken before adding. It
        // continues a straight line, hence the same direction and a convex corner.
        var rest = new Obstacle
        {
            id_ = _simulator.obstacles_.Count,
            point_ = edge.point_ + t * (end.point_ - edge.point_),
            direction_ = edge.direction_,
            convex_ = true,
            previous_ = edge,
            next_ = end,
        };
        _simulator.obstacles_.Add(rest);
        edge.next_ = rest;
        end.previous_ = rest;
        return rest;
    }

    private static void FindEdges(Agent agent, FixedPoint rangeSq, ObstacleTreeNode? node)
    {
        if (node == null)
            return;

        var edge = node.obstacle_;
        var side = leftOf(edge.point_, edge.next_.point_, agent.position_);
        FindEdges(agent, rangeSq, side >= 0 ? node.left_ : node.right_);
        // The side value grows with the edge's length, so it is divided by that: 8 for an edge of
        // length 4 means 64 / 16 = 4, a distance of 2. If the line itself is out of range, so is
        // everything beyond it.
        if (sqr(side) / absSq(edge.next_.point_ - edge.point_) >= rangeSq)
            return;

        // An edge is in the way only from outside, which is its right.
        if (side < 0)
            agent.insertObstacleNeighbor(edge, rangeSq);
        FindEdges(agent, rangeSq, side >= 0 ? node.right_ : node.left_);
    }

    /// <summary>
    /// True when the way from one point to the other keeps the radius from the edges; no tree means
    /// nothing is in the way.
    /// </summary>
    private static bool IsFree(FixedVec2 from, FixedVec2 to, FixedPoint radiusSq, ObstacleTreeNode? node)
    {
        if (node == null)
            return true;

        var (start, end) = (node.obstacle_.point_, node.obstacle_.next_.point_);
        var (fromSide, toSide) = (leftOf(start, end, from), leftOf(start, end, to));
        if ((fromSide >= 0 && toSide >= 0) || (fromSide <= 0 && toSide <= 0))
        {
            // The way stays on one side of the line, so the other side matters only if an end of
            // the way comes closer to the line than the radius.
            var (near, far) = fromSide >= 0 && toSide >= 0 ? (node.left_, node.right_) : (node.right_, node.left_);
            return IsFree(from, to, radiusSq, near)
                && (KeepsAway(fromSide, toSide, 1 / absSq(end - start), orTouches: true) || IsFree(from, to, radiusSq, far));
        }

        // From inside one looks out through an edge; from outside it must lie beside the way, with both ends.
        if (fromSide < 0)
        {
            // Swaps the roles: now the edge's ends are measured against the way. Opposite signs
            // mean that the way's line passes between them. The way has a length, as its ends are
            // on different sides.
            var (startSide, endSide) = (leftOf(from, to, start), leftOf(from, to, end));
            if (startSide * endSide < 0 || !KeepsAway(startSide, endSide, 1 / absSq(to - from), orTouches: false))
                return false;
        }
        return IsFree(from, to, radiusSq, node.left_) && IsFree(from, to, radiusSq, node.right_);

        bool KeepsAway(FixedPoint side1, FixedPoint side2, FixedPoint inverseLengthSq, bool orTouches)
        {
            // Both are on one side of the line, so the nearer end gives the smallest distance.
            var nearest = FixedPoint.Min(sqr(side1) * inverseLengthSq, sqr(side2) * inverseLengthSq);
            return nearest > radiusSq || (orTouches && nearest == radiusSq);
        }
    }

    /// <summary>
    /// A struct, so that the whole tree is one array that the next build overwrites; left_ and
    /// right_ are indices in it and mean nothing in a leaf.
    /// </summary>
    private struct AgentTreeNode
    {
        public int begin_;
        public int end_;
        public int left_;
        public int right_;
        public FixedPoint maxX_;
        public FixedPoint maxY_;
        public FixedPoint minX_;
        public FixedPoint minY_;
    }

    /// <summary>
    /// The line through obstacle_ divides what is below: left_ has the edges on its left, and null
    /// stands for none.
    /// </summary>
    private sealed class ObstacleTreeNode
    {
        public required Obstacle obstacle_;
        public ObstacleTreeNode? left_;
        public ObstacleTreeNode? right_;
    }

    /// <summary>Compared by the first number, then by the second.</summary>
    private readonly record struct FloatPair(FixedPoint A, FixedPoint B)
    {
        public static bool operator <(FloatPair a, FloatPair b) => a.A < b.A || (a.A == b.A && a.B < b.B);
        public static bool operator <=(FloatPair a, FloatPair b) => !(b < a);
        public static bool operator >(FloatPair a, FloatPair b) => b < a;
        public static bool operator >=(FloatPair a, FloatPair b) => !(a < b);
    }
}
