namespace Ashmere.Combat;

using Ashmere.Model.Combat;
using Korvane.Sdk.Math;

/// <summary>A polygon on the ground that nobody walks through, and what takes it away again.</summary>
public sealed class NavigationObstacle
{
    private const int CircleCorners = 8;

    public NavigationObstacle(List<FixedVec2> vertices) => Vertices = vertices;

    public NavigationObstacle(FixedVec2 center, FixedPoint radius, ObstacleShape shape)
    {
        Center = center;
        Radius = radius;
        Vertices = shape == ObstacleShape.Circle
            ? [.. Enumerable.Range(0, CircleCorners).Select(i => CirclePoint(center, radius, i))]
            :
            [
                new(center.X - radius, center.Y + radius), new(center.X - radius, center.Y - radius),
                new(center.X + radius, center.Y - radius), new(center.X + radius, center.Y + radius),
            ];
    }

    /// <summary>The ground under a piece of a fence.</summary>
    public NavigationObstacle(FixedVec2 center, Transform piece)
    {
        Center = center;
        Radius = piece.LocalScale.Length() * 0.5f;
        var half = piece.WorldScale / 2;
        var yaw = Angles.ToRotation(0, Angles.FromRotation(piece.Rotation).Y);
        Vertices = [Corner(-half.X, half.Z), Corner(-half.X, -half.Z), Corner(half.X, -half.Z), Corner(half.X, half.Z)];

        FixedVec2 Corner(float x, float z) => center + Ground(Vector3.Transform(new Vector3(x, 0, z), yaw));
    }

    /// <summary>Counter-clockwise, seen from above with z ahead.</summary>
    public IReadOnlyList<FixedVec2> Vertices { get; }

    public FixedVec2 Center { get; }
    public FixedPoint Radius { get; }

    /// <summary>The breakable part of a fence.</summary>
    public string? PropId { get; init; }

    /// <summary>The place of the prop in the layout.</summary>
    public string? SpawnId { get; init; }

    public ActorNavigationModel? BoundToActor { get; init; }
    public CoverModel? BoundToCover { get; init; }

    internal static FixedVec2 Ground(Vector3 position) => new(position.X, position.Z);

    private static FixedVec2 CirclePoint(FixedVec2 center, FixedPoint radius, int index)
    {
        var angle = (float)index / CircleCorners * 360 * 0.017453292f;
        return new(
            (float)center.X + (float)radius * MathF.Cos(angle),
            (float)center.Y + (float)radius * MathF.Sin(angle));
    }
}
