namespace Ashmere.Combat;

using Ashmere.Model.Combat;
using Ashmere.RVO;
using Korvane.Sdk.Math;

/// <summary>
/// Walks everybody in a fight to their targets without running into each other. Built anew from its lists after each
/// change of them, so that a step follows from what they say alone.
/// </summary>
public sealed class NavigationModel
{
    private const string BreakableFenceObstaclePrefix = "BreakableFenceObstacle_";
    private const int DefaultMaxNeighbours = 4;

    private static readonly FixedPoint DefaultNeighbourDistance = 3;
    private static readonly FixedPoint DefaultTimeHorizon = 1;
    private static readonly FixedPoint DefaultTimeHorizonForObstacles = 0.2;

    /// <summary>How near to a cover, in its radii, an actor sidesteps.</summary>
    private static readonly FixedPoint CoverMargin = 1.2f;

    /// <summary>How far from a prop an actor keeps.</summary>
    private static readonly FixedPoint PropMargin = 0.25;

    /// <summary>Their places are their numbers in the simulator since it was built.</summary>
    private readonly List<ActorNavigationModel> _actors = [];

    private readonly List<ActorNavigationModel> _stoppedActors = [];
    private readonly List<NavigationObstacle> _obstacles = [];
    private readonly Simulator _simulator;
    private readonly FixedPoint _minRadius;
    private FixedPoint _xCenter;
    private bool _runSimulation, _isDirty = true;
    private long _time, _timeStep;

    /// <param name="levelBounds">The outline of the place, with the fight inside.</param>
    /// <param name="xCenter">The middle of the place, where there is always a way through.</param>
    public NavigationModel(IEnumerable<ActorNavigationModel> actors, List<FixedVec2>? levelBounds, FixedPoint xCenter)
    {
        var ged = Ged.Instance;
        _minRadius = ged.Find<Configuration>("NavigationModel.MinRadiusConfig")?.FixedPointValue ?? default;
        _simulator = new Simulator(
            ged.Find<Configuration>("NavigationModel.SkipIdenticalPoints")?.BoolValue ?? false,
            ged.Find<Configuration>("NavigationModel.DivByZeroFixEnabled")?.BoolValue ?? true);
        _xCenter = xCenter;
        if (levelBounds != null)
            _obstacles.Add(new(levelBounds));
        foreach (var actor in actors)
            AddActor(actor, reset: false);
    }

    public IReadOnlyList<NavigationObstacle> Obstacles => _obstacles;

    public static FixedVec2 GetDirectionVector(FixedVec2 start, FixedVec2 end) => FixedVec2.Normalize(end - start);

    public void Start()
    {
        _time = 0;
        _runSimulation = true;
        _isDirty = true;
    }

    public void Stop() => _runSimulation = false;

    /// <summary>Walks everybody on by so many milliseconds.</summary>
    public void StepSimulation(long deltaTime)
    {
        _time += deltaTime;
        _timeStep = deltaTime;
        if (!_runSimulation)
            return;

        if (_isDirty)
            Rebuild();
        _simulator.timeStep_ = deltaTime / 1000.0;
        SetPreferredVelocities();
        _simulator.doStep();
        for (var i = 0; i < _actors.Count; i++)
        {
            _actors[i].Position = _simulator.getAgentPosition(i);
            _actors[i].Velocity = _simulator.getAgentVelocity(i);
        }
    }

    /// <param name="reset">Whether the next step heeds the actor already.</param>
    public void AddActor(ActorNavigationModel actor, bool reset)
    {
        _actors.Add(actor);
        actor.Stopped += OnActorStopped;
        actor.UnStopped += OnActorUnstopped;
        _isDirty |= reset;
    }

    public void RemoveActor(ActorNavigationModel actor)
    {
        _actors.Remove(actor);
        if (_stoppedActors.Remove(actor))
            RemoveObstacle(obstacle => obstacle.BoundToActor == actor);
        actor.Stopped -= OnActorStopped;
        actor.UnStopped -= OnActorUnstopped;
        _isDirty = true;
    }

    public void AddCoverObstacle(CoverModel cover, FixedVec2 position, FixedPoint radius) =>
        Add(new(position, radius, ObstacleShape.Square) { BoundToCover = cover });

    public void RemoveCoverObstacle(CoverModel cover) => RemoveObstacle(obstacle => obstacle.BoundToCover == cover);

    /// <summary>Adds the ground under each box of the object that bears a <see cref="NavMeshColliderIdentifier"/>.</summary>
    public void AddPropObstacle(SceneObject sceneObject, string spawnId)
    {
        foreach (var part in sceneObject.GetAllBelow<NavMeshColliderIdentifier>(includeInactive: true))
        {
            if (part.Owner.Get<BoxCollider>() is not { } box)
                continue;
            Add(new([Corner(-1, -1), Corner(1, -1), Corner(1, 1), Corner(-1, 1)]) { SpawnId = spawnId });

            FixedVec2 Corner(int x, int z) =>
                NavigationObstacle.Ground(part.Transform.ToWorld(box.Center + box.Size / 2 * new System.Numerics.Vector3(x, -1, z)));
        }
    }

    public void RemovePropObstacle(string spawnId) => RemoveObstacle(obstacle => obstacle.SpawnId == spawnId);

    public void AddFenceObstacle(CombatFenceView fence, int fenceIndex)
    {
        foreach (var piece in fence.NavColliders)
            Add(new(NavigationObstacle.Ground(piece.Transform.Position), piece.Transform));
        var breakable = fence.BreakingCollider.Transform;
        Add(new(NavigationObstacle.Ground(breakable.Position), breakable) { PropId = BreakableFenceObstaclePrefix + fenceIndex });
    }

    /// <summary>Opens the way through the broken part of a fence.</summary>
    public void RemoveFenceObstacle(int fenceIndex) =>
        RemoveObstacle(obstacle => obstacle.PropId == BreakableFenceObstaclePrefix + fenceIndex);

    /// <summary>Takes effect with the next <see cref="ResetRVO"/>.</summary>
    public void ClearObstacles() => _obstacles.Clear();

    public void ResetRVO() => _isDirty = true;

    public void RepositionCenter(FixedPoint center) => _xCenter = center;

    private void OnActorStopped(ActorNavigationModel actor)
    {
        if (_stoppedActors.Contains(actor))
            return;
        actor.Velocity = default;
        _actors.Remove(actor);
        _stoppedActors.Add(actor);
        Add(new(actor.Position, FixedPoint.Max(actor.Radius, _minRadius), ObstacleShape.Circle) { BoundToActor = actor });
    }

    private void OnActorUnstopped(ActorNavigationModel actor)
    {
        if (_actors.Contains(actor))
            return;
        _stoppedActors.Remove(actor);
        _actors.Add(actor);
        RemoveObstacle(obstacle => obstacle.BoundToActor == actor);
        _isDirty = true;
    }

    private void Add(NavigationObstacle obstacle)
    {
        _obstacles.Add(obstacle);
        _isDirty = true;
    }

    private void RemoveObstacle(Predicate<NavigationObstacle> match)
    {
        var index = _obstacles.FindIndex(match);
        if (index < 0)
            return;
        _obstacles.RemoveAt(index);
        _isDirty = true;
    }

    private void Rebuild()
    {
        _simulator.Clear();
        _simulator.setAgentDefaults(
            DefaultNeighbourDistance,
            DefaultMaxNeighbours,
            DefaultTimeHorizon,
            DefaultTimeHorizonForObstacles,
            radius: 1,
            maxSpeed: 1,
            velocity: default);
        _simulator._globalTime = _time / 1000.0;
        foreach (var obstacle in _obstacles)
            _simulator.addObstacle(obstacle.Vertices);
        _simulator.processObstacles();
        for (var i = 0; i < _actors.Count; i++)
        {
            _simulator.addAgent(_actors[i].Position);
            _simulator.setAgentVelocity(i, _actors[i].Velocity);
            _simulator.setAgentRadius(i, _actors[i].Radius);
        }
        _isDirty = false;
    }

    private void SetPreferredVelocities()
    {
        FixedPoint seconds = _timeStep / 1000f;
        for (var i = 0; i < _actors.Count; i++)
        {
            var actor = _actors[i];
            var speed = actor.DesiredSpeed * actor.SpeedModifiers;
            var ahead = GetDirectionVector(new(0, actor.Position.Y), new(0, actor.Target.Y)) * (speed * seconds);
            var direction = IsAtCover(actor.Position + ahead)
                ? GetDirectionVector(actor.Position, new(_xCenter, actor.Position.Y))
                : FindWayRoundProp(actor) ?? actor.Direction;
            _simulator.setAgentPrefVelocity(i, direction * speed);
            _simulator.setAgentMaxSpeed(i, speed);
        }
    }

    /// <summary>Who walks straight at a cover would be stuck before it.</summary>
    private bool IsAtCover(FixedVec2 point)
    {
        foreach (var obstacle in _obstacles)
        {
            if (obstacle.BoundToCover != null && FixedVec2.Distance(obstacle.Center, point) < obstacle.Radius * CoverMargin)
                return true;
        }

        return false;
    }

    /// <summary>The same before a car or a barrel: the way leads past its nearer end.</summary>
    private FixedVec2? FindWayRoundProp(ActorNavigationModel actor)
    {
        FixedVec2 place = actor.Position, direction = actor.Direction;
        foreach (var obstacle in _obstacles)
        {
            if (obstacle.SpawnId == null)
                continue;
            FixedPoint left = FixedPoint.MaxValue, right = FixedPoint.MinValue, near = FixedPoint.MaxValue, far = FixedPoint.MinValue;
            foreach (var corner in obstacle.Vertices)
            {
                (left, right) = (FixedPoint.Min(left, corner.X), FixedPoint.Max(right, corner.X));
                (near, far) = (FixedPoint.Min(near, corner.Y), FixedPoint.Max(far, corner.Y));
            }

            var room = actor.Radius + PropMargin;
            var ahead = direction.Y < 0 ? place.Y - far : near - place.Y;
            if (ahead > -PropMargin && ahead < room && place.X > left - room && place.X < right + room)
                return new(place.X < (left + right) / 2 ? -1 : 1, 0);
        }

        return null;
    }
}
