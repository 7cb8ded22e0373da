namespace Ashmere.Map;

using Korvane.Sdk.Audio;
using ObjectPool;

/// <summary>Turns the avatar to where it goes, lets its steps keep up with its way, and puts it on its bike.</summary>
public sealed class MapAvatarView : PoolableBehaviour
{
    private const float DefaultTurnSpeed = 10, BikeTurnSpeed = 5;
    private const float SmallestMove = 0.001f, ReachRadius = 100;

    private PlayerModel? _player;
    private CommandPipeline _pipeline = null!;
    private MapController _mapController = null!;
    private MissionPlacement? _placement;
    private Animator _animator = null!;
    private Vector3 _targetPrevPosition;
    private double _lastUpdateTime;
    private float _animationSpeedTarget;
    private float _animationSpeedCurrent;
    private float _currentTurn;
    private float _startTurn;
    private float _angleDifferenceTarget;
    private float _currentAngleDifference;
    private SceneObject? _bike;
    private Animator? _bikeAnimator;

    /// <summary>Whose movement counts; without one the avatar's own.</summary>
    public Transform? Target { get; set; }

    private static bool IsReachUntold => StoryManager.Instance.HasOngoingFTUE() && !StoryManager.Instance.IsRunningChapter<PanContextTutorial>();

    private InstantiateFromAssetBundle BikeInstantiator
    {
        get
        {
            var instantiator = Owner.GetOrAdd<InstantiateFromAssetBundle>();
            instantiator.SetAssetId("TolvarsBike");
            return instantiator;
        }
    }

    public void Initialize(PlayerModel player, CommandPipeline pipeline, MapController mapController)
    {
        (_player, _pipeline, _mapController) = (player, pipeline, mapController);
        _placement = Ged.Instance.Get<MissionPlacement>(nameof(MissionType.Encounter));
        if (mapController.GetViewRoot().RescueeManager is not { } rescuees)
            return;
        var target = World.Current.Copy(MapAssetHolder.Instance.RescueeTarget, Transform).Transform;
        target.Position = Transform.Position + new Vector3(Chance.Range(-10f, 10f), 0, Chance.Range(-5f, 10f));
        rescuees.RescueeTarget = target;
        rescuees.RefreshRescuees();
    }

    /// <summary>Above the fastest speed that is given, and below the slowest, the last one holds.</summary>
    public static float CalculateAnimationSpeed(float targetAvatarSpeed)
    {
        var steps = MapAvatarAssetHolder.Instance.AnimationSpeedConversion;
        for (var i = 0; i < steps.Length - 1; i++)
        {
            var (from, to) = (steps[i], steps[i + 1]);
            if (targetAvatarSpeed >= from.AvatarSpeed && targetAvatarSpeed < to.AvatarSpeed)
                return float.Lerp(from.AnimationSpeed, to.AnimationSpeed, (targetAvatarSpeed - from.AvatarSpeed) / (to.AvatarSpeed - from.AvatarSpeed));
        }

        return steps[^1].AnimationSpeed;
    }

    public override void Resurrect(bool newInstance)
    {
        base.Resurrect(newInstance);
        _animationSpeedTarget = _animationSpeedCurrent = 0;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        _animator = Get<Animator>()!;
        _animator.SetBool("map", true);
        _animator.SetBool("tolvarsBike", _bike != null);
        _targetPrevPosition = (Target ?? Transform).Position;
        _lastUpdateTime = World.Clock.Time;
        _mapController?.GetViewRoot().RescueeManager?.RefreshRescuees();
    }

    protected override void OnFrame()
    {
        var hasBike = _player?.IsTolvarsBikeActive(_pipeline.Time) == true;
        if (hasBike)
            EquipBike();
        else
            DestroyBike();

        // Nobody walks at the places of lessons: all that they have is in reach. In his own town the player sees how far he
        // reaches when he is told.
        if (_placement != null)
            ShowReach(_player?.IsVisitingFakeLocation() == true || IsReachUntold ? 0 : hasBike ? _placement.InteractionDistanceSubscription : _placement.InteractionDistance);

        var position = (Target ?? Transform).Position;
        var move = position - _targetPrevPosition;
        if (move.Length() > SmallestMove)
            Follow(position, move);
        else
            _animationSpeedTarget = 0;

        var delta = World.Clock.Delta;
        var turnSpeed = _bike == null ? DefaultTurnSpeed : BikeTurnSpeed;
        _currentAngleDifference = float.Lerp(_currentAngleDifference, _angleDifferenceTarget, float.Min(turnSpeed * delta, 1));
        _currentTurn = (_startTurn + _currentAngleDifference + 360) % 360;
        Transform.Rotation = Angles.ToRotation(0, _currentTurn);

        var change = MapAvatarAssetHolder.Instance.AnimationSpeedAcceleration * delta;
        _animationSpeedCurrent += float.Clamp(_animationSpeedTarget - _animationSpeedCurrent, -change, change);
        _animator.SetFloat("MoveSpeed", _animationSpeedCurrent);
        _bikeAnimator?.SetFloat("MoveSpeed", _animationSpeedCurrent);
    }

    /// <summary>A foot touches the ground: its animation says so, also while it marks time.</summary>
    private void OnStep()
    {
        if (_animationSpeedCurrent > 0.05f)
            AudioEventManager.Instance.PlayEvent(
                SnowfallController.IsSnowfallOn() ? "Map/StepSnow" : MapView.HasInstance && MapView.Instance.IsOnSoftGround ? "Map/StepGrass" : "Map/Step");
    }

    private void ShowReach(int meters) => _mapController.GetViewRoot().Reach.LocalScale = new Vector3(meters / ReachRadius, 1, meters / ReachRadius);

    private void Follow(Vector3 position, Vector3 move)
    {
        var seconds = (float)(World.Clock.Time - _lastUpdateTime);
        _startTurn = _currentTurn;
        _angleDifferenceTarget = Angles.Difference(_startTurn, float.RadiansToDegrees(float.Atan2(move.X, move.Z)));
        _currentAngleDifference = 0;
        if (seconds > 0)
            _animationSpeedTarget = CalculateAnimationSpeed(move.Length() / seconds);

        _targetPrevPosition = position;
        _lastUpdateTime = World.Clock.Time;
    }

    /// <summary>Who walks as an animal has no feet for pedals.</summary>
    private void EquipBike()
    {
        if (_bike != null || BikeInstantiator.Loading || _mapController.PlayerInfoController.IsAvatarAnimal())
            return;
        BikeInstantiator.InstantiateAsset(_pipeline, OnBikeLoaded);
    }

    private void OnBikeLoaded(SceneObject bike)
    {
        (_bike, _bikeAnimator) = (bike, bike.GetBelow<Animator>(includeInactive: true));
        _animator.SetBool("tolvarsBike", true);
    }

    private void DestroyBike()
    {
        if (_bike == null)
            return;
        _bike.Destroy();
        (_bike, _bikeAnimator) = (null, null);
        _animator.SetBool("tolvarsBike", false);
    }
}
