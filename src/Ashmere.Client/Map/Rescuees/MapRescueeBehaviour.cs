namespace Ashmere.Map;

using ObjectPool;

/// <summary>A survivor who trails behind the player, or walks to the house where he will stay.</summary>
public sealed class MapRescueeBehaviour : PoolableBehaviour
{
    private const float MaxSpeedDistance = 100, RunAnimationSpeedThreshold = 10;
    private const float RemovalSpeed = 15, Arrival = 1;

    /// <summary>In metres. Only the whole world moves so far at once, and whoever belongs to the player goes along.</summary>
    private const float Leap = 500;

    private RescueeOrder _rescueeOrder;
    private Vector3 _targetPos;
    private FinishedCallbackDef? _finishedCallback;

    /// <summary>Which of the templates it is. Part of it, as is the next one.</summary>
    public string Id { get; set; } = "";

    public Animator _animator { get; set; } = null!;

    public float RunSpeed { get; set; } = 200;

    /// <summary>How far behind it likes to stay.</summary>
    public float FavouriteDistance { get; set; } = 14;

    /// <summary>Goes along with the player.</summary>
    public SceneObject? PositionTarget { get; set; }

    public bool IsLeaving => _rescueeOrder == RescueeOrder.GoToAndRemove;

    public override void Restart()
    {
        base.Restart();
        _rescueeOrder = RescueeOrder.FollowPlayer;
        _finishedCallback = null;
    }

    public void GoToAndRemove(Vector3 mapPosition, FinishedCallbackDef finishedCallback) =>
        (_rescueeOrder, _targetPos, _finishedCallback) = (RescueeOrder.GoToAndRemove, mapPosition, finishedCallback);

    protected override void OnFrame()
    {
        float speed = 0;
        if (_rescueeOrder == RescueeOrder.GoToAndRemove)
        {
            if (Vector3.Distance(Transform.Position, _targetPos) > Arrival)
                MoveTowards(_targetPos, speed = RemovalSpeed);
            else
                _finishedCallback?.Invoke(this);
        }
        else if (PositionTarget?.Alive() is { } target)
        {
            var place = target.Transform.Position;
            var beyond = Vector3.Distance(Transform.Position, place) - FavouriteDistance;
            if (beyond > Leap)
                (Transform.Position, beyond) = (place + Vector3.Normalize(Transform.Position - place) * FavouriteDistance, 0);
            MoveTowards(place, speed = RunSpeed * Math.Clamp(beyond / MaxSpeedDistance, 0, 1));
        }

        _animator.SetFloat("MoveSpeed", Math.Clamp(speed / RunAnimationSpeedThreshold, 0, 1));
    }

    private void MoveTowards(Vector3 destination, float speed)
    {
        var way = destination - Transform.Position;
        if (way == Vector3.Zero)
            return;
        // Never past it, however long the frame took.
        Transform.Position += Vector3.Normalize(way) * Math.Min(speed * World.Clock.Delta, way.Length());
        if (way.X != 0 || way.Z != 0)
            Transform.Rotation = Angles.ToRotation(0, float.RadiansToDegrees(MathF.Atan2(way.X, way.Z)));
    }
}
