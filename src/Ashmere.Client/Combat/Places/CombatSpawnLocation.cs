namespace Ashmere.Combat;

/// <summary>A place where actors of a fight stand or appear.</summary>
/// <param name="id">As actors name it.</param>
/// <param name="peekDirections">Where a hero in cover may look out.</param>
public sealed class CombatSpawnLocation(string id, Vector3 worldLocation, Quaternion rotation, List<float> peekDirections)
{
    private static readonly List<TakenPosition> s_allTakenPositions = [];

    public Vector3 Center { get; } = worldLocation;
    public Quaternion Rotation { get; } = rotation;
    public string Id { get; } = id;
    public List<float> PeekDirections { get; } = peekDirections;

    public static void AddTakenPosition(Vector3 newTakenPosition, float radius) => s_allTakenPositions.Add(new(newTakenPosition, radius));

    public static bool IsPositionAvailable(Vector3 suggestedPosition, float requiredRadius)
    {
        foreach (var taken in s_allTakenPositions)
        {
            if (Vector3.Distance(taken.Position, suggestedPosition) < taken.Radius + requiredRadius)
                return false;
        }

        return true;
    }

    public static void ResetTakenPositions() => s_allTakenPositions.Clear();

    /// <summary>Whether a place lies in the triangle between the player and the far corners.</summary>
    public static bool IsPositionWithinSpawnBounds(Vector3 position, Vector3 playerPosition, Vector3 levelLeftEndCorner, Vector3 levelRightEndCorner)
    {
        Vector3 a = levelRightEndCorner - playerPosition, b = levelLeftEndCorner - playerPosition, c = position - playerPosition;
        float aa = Vector3.Dot(a, a), ab = Vector3.Dot(a, b), ac = Vector3.Dot(a, c), bb = Vector3.Dot(b, b), bc = Vector3.Dot(b, c);
        var k = 1 / (aa * bb - ab * ab);
        float u = (bb * ac - ab * bc) * k, v = (aa * bc - ab * ac) * k;
        return u >= 0 && v >= 0 && u + v < 1;
    }

    private readonly record struct TakenPosition(Vector3 Position, float Radius);
}
