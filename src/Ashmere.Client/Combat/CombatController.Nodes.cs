/*
 * Reads the place's markers and hands out free positions near them. InitSpawnLocs must run first,
 * and again whenever the ground has moved, since the lookups, bounds and side boundaries come from
 * what it stored. GetAvailableSpawnPos turns a node into the stage's local space, lets
 * ComputeNearestSpawnPosition search there, and records the result as taken, so that later
 * searches avoid it. Those records are shared through CombatSpawnLocation and last until the next
 * InitSpawnLocs.
 */
namespace Ashmere.Combat;

// Where somebody may stand: near the node that the model names, and not on somebody else.
public sealed partial class CombatController
{
    private readonly Dictionary<string, CombatSpawnLocation> _spawnLocs = [];
    private readonly List<MeleeAttackPoint> _meleeAttackPoints = [];
    private LevelBoundsEditor _levelBounds = null!;

    /// <summary>Of the ground that the fight takes place on, from near to far and back.</summary>
    public List<Vector3> LeftSideBoundaries { get; private set; } = [];

    public List<Vector3> RightSideBoundaries { get; private set; } = [];

    public CombatSpawnLocation? GetSpawnLocationById(string id) => _spawnLocs.GetValueOrDefault(id);

    /// <summary>
    /// Throws for an unknown id, as GetCoverDirections does, whereas GetSpawnLocationById returns
    /// null.
    /// </summary>
    public Quaternion GetSpawnRotation(string spawnId) => _spawnLocs[spawnId].Rotation;

    public List<float> GetCoverDirections(string spawnId) => _spawnLocs[spawnId].PeekDirections;

    /// <summary>Finds a free place near a node, and takes it.</summary>
    public Vector3 GetAvailableSpawnPos(string spawnID, Vector3 offset, float requiredRadius)
    {
        if (GetSpawnLocationById(spawnID) is not { } location)
            throw new InvalidOperationException($"This place has no node {spawnID}.");
        GetSpawnBounds(out var left, out var right);
        // Several come to a numbered node: they stand about it.
        var place = ComputeNearestSpawnPosition(Stage.ToLocal(location.Center) + offset, requiredRadius, Vector3.Zero, left, right, spawnID.Contains('_'));
        if (!CombatSpawnLocation.IsPositionWithinSpawnBounds(place, Vector3.Zero, left, right))
            s_log.Error(() => "Something spawned out of bounds.");
        // Recorded even if the place lies out of bounds, which is only logged. The record is in
        // local space, like the search; the caller gets world space.
        CombatSpawnLocation.AddTakenPosition(place, requiredRadius);
        return Stage.ToWorld(place);
    }

    /// <summary>Looks for a free place in growing rings; the first one if there is none.</summary>
    public static Vector3 ComputeNearestSpawnPosition(
        Vector3 originalSpawnPosition, float requiredRadius, Vector3 playerPosition, Vector3 levelLeftEndCorner, Vector3 levelRightEndCorner,
        bool skipOriginalSpawnPosition)
    {
        // From a start outside the bounds there is no search at all; it comes back as it is.
        if (!IsInside(originalSpawnPosition))
            return originalSpawnPosition;

        // Keeps two circles of this radius apart with 0.01 to spare: a radius of 0.5 gives steps
        // of 1.01. The extra also lets a radius of 0 move on.
        var step = 2 * requiredRadius + 0.01f;
        HashSet<Vector3> known = [originalSpawnPosition];
        Queue<Vector3> candidates = new([originalSpawnPosition]);
        while (candidates.TryDequeue(out var place))
        {
            // A start that is to be skipped still serves as the centre of the search, and is still
            // the answer when no other place is free.
            if (!(skipOriginalSpawnPosition && place == originalSpawnPosition) && CombatSpawnLocation.IsPositionAvailable(place, requiredRadius))
                return place;
            // Eight neighbours, from 135 degrees down to -180, beginning at lower X and higher Z.
            // As the queue is first in, first out, places one step away are tried before those two
            // steps away, and known keeps the same place from being queued again.
            for (var degrees = 135; degrees >= -180; degrees -= 45)
            {
                (var sin, var cos) = MathF.SinCos(degrees * MathF.PI / 180);
                var next = place + new Vector3(cos, 0, sin) * step;
                if (IsInside(next) && known.Add(next))
                    candidates.Enqueue(next);
            }
        }

        return originalSpawnPosition;

        bool IsInside(Vector3 place) =>
            CombatSpawnLocation.IsPositionWithinSpawnBounds(place, playerPosition, levelLeftEndCorner, levelRightEndCorner);
    }

    private void InitSpawnLocs()
    {
        CombatSpawnLocation.ResetTakenPositions();
        _spawnLocs.Clear();
        // Of two markers with the same id, the later one wins.
        foreach (var marker in FindMarkers<SpawnLocationEditor>())
            _spawnLocs[marker.Id] = new CombatSpawnLocation(marker.Id, marker.Transform.Position, marker.Transform.Rotation, marker.PeekDirections);
        _meleeAttackPoints.Clear();
        _meleeAttackPoints.AddRange(FindMarkers<MeleeAttackPoint>());
        // First throws if the place has no level bounds. Their first three marks form the left
        // side and the rest the right.
        _levelBounds = FindMarkers<LevelBoundsEditor>().First();
        LeftSideBoundaries = _levelBounds.Bounds[..3].ConvertAll(bound => bound.Position);
        RightSideBoundaries = _levelBounds.Bounds[3..].ConvertAll(bound => bound.Position);
    }

    /// <summary>On the player's own floor the place isn't seen, but its marks hold.</summary>
    private IEnumerable<T> FindMarkers<T>() where T : SceneComponent => AREnabled
        ? _environment!.Owner.GetAllBelow<T>(includeInactive: true)
        : World.Scenes.SelectMany(scene => scene.Roots).SelectMany(root => root.GetAllBelow<T>());

    private void GetSpawnBounds(out Vector3 leftEndCorner, out Vector3 rightEndCorner)
    {
        // Only the two far corners of the box round the marks are given: X from -4 to 5 and Z up
        // to 30 make (-4, 0, 30) and (5, 0, 30).
        var bounds = _levelBounds.Bounds.ConvertAll(bound => Stage.ToLocal(bound.Position));
        var far = bounds.Max(bound => bound.Z);
        leftEndCorner = new Vector3(bounds.Min(bound => bound.X), 0, far);
        rightEndCorner = new Vector3(bounds.Max(bound => bound.X), 0, far);
    }
}
