namespace Ashmere.Map;

using Ashmere.Model.Map;
using Korvane.Sdk.Logging;
using Korvane.Sdk.UX.Input;
using ObjectPool;

/// <summary>
/// Something to walk to. From afar a pillar of light shows where it is; near by stands what waits there, and within reach
/// a sign tells more and takes taps.
/// </summary>
public abstract class MapMarker : PoolableBehaviour
{
    protected static readonly ILog s_log = LogManager.GetLogger<MapMarker>();

    /// <summary>In metres: further away than this there is only the pillar.</summary>
    private const float FigureDistance = 260;

    /// <summary>How far from the screen's middle a marker still counts as seen, as a share of the screen.</summary>
    private const float OffScreenLimit = 0.6f;

    private const float NearestDepth = 10, PillarHeight = 100, PillarRate = 0.5f, SlowUpdateSeconds = 1;

    /// <summary>Far pillars are thinner than the eye makes them, or they would stand like rain before the skyline.</summary>
    private const float ThinPillarDistance = 320;

    private MissionPlacement _placement = null!;
    private int _disappearDelay;
    private float _pillarScale, _timeOutsideRange, _slowUpdateTimer;
    private bool _isFeatureVisible, _isVisible, _isSelected, _isInBikeDistance, _tellsBikeAtFlare;
    private LockType _lockType;

    /// <summary>What stands there. Part of the template, as is the pillar.</summary>
    public SceneObject Visualization { get; set; } = null!;

    /// <summary>Answers to fingers.</summary>
    public Button3D Button { get; set; } = null!;

    public SceneObject? PillarRoot { get; set; }

    public string MarkerId { get; protected set; } = "";

    public MapMarkerType MarkerType { get; protected set; }

    /// <summary>Null for what players built.</summary>
    public MissionPoint? MissionPoint { get; protected set; }

    public GeoCoordinates GeoPosition { get; protected set; }

    /// <summary>There while the marker has something to tell.</summary>
    public MapMarkerHUD? HUD { get; private set; }

    /// <summary>In metres.</summary>
    [NotCopied]
    public float DistanceFromPlayer { get; set; }

    /// <summary>Within reach, or just left behind.</summary>
    public bool IsInRange { get; private set; }

    /// <summary>The same for who comes to the flare that the player is placing; null while he places none.</summary>
    public bool? IsInReachOfFlare => Manager.PlacedFlare == null ? null : IsInRange;

    public bool OnScreen { get; private set; }

    /// <summary>Where it shows: from 0 to 1 over the screen, and how far ahead.</summary>
    public Vector3 ViewportPosition { get; private set; }

    /// <summary>It is offered anew as soon as the wave over the map reaches it.</summary>
    [NotCopied]
    public bool WaitFarhavenScan { get; set; }

    /// <summary>It isn't there before the first wave has reached it.</summary>
    [NotCopied]
    public bool WaitForFirstReveal { get; set; }

    [NotCopied]
    public bool IsSelected
    {
        get => _isSelected;
        set
        {
            if (_isSelected == value)
                return;
            _isSelected = value;
            RefreshContent();
        }
    }

    public bool IsNextOfStory => Manager.NextOfStory == this;

    public MapMarkerHUD? SignOfStory => Manager.NextOfStory.Alive()?.HUD;

    /// <summary>Whether a sheet tells of something on the map.</summary>
    public bool IsBehindSheet => Manager.Controller.IsDetailsViewOpen();

    protected MapMarkerManager Manager { get; private set; } = null!;

    protected PlayerModel Player => Manager.Controller.Player;

    protected CommandPipeline Pipeline => Manager.Controller.Pipeline;

    /// <summary>Whether the pillar calls the player: not once he is there, nor for what he can't do yet.</summary>
    protected virtual bool ShowsPillar => !IsInRange && !IsLocked();

    /// <summary>That of the furthest ones, as a share.</summary>
    protected virtual float LeastPillarWidth => 0.2f;

    /// <summary>Whether what stands there is to be seen.</summary>
    protected virtual bool ShowsVisualization => true;

    /// <summary>How far it is stands over it, unless the player is there.</summary>
    public virtual bool TellsWay => IsSelected;

    /// <summary>Whether there is a sign to read. Whoever places a flare reads them all, and a distance alone would tell nothing.</summary>
    protected virtual bool ShowsSign => IsInRange || TellsWay || Manager.PlacedFlare != null;

    private Camera Camera => Manager.MapCamera.GetCamera();

    public static MapMarkerType GetMapMarkerType(string name) =>
        Enum.TryParse(name, out MapMarkerType type) && type.ToString() == name ? type : MapMarkerType.None;

    public override void Resurrect(bool newInstance)
    {
        base.Resurrect(newInstance);
        _isVisible = _isSelected = _isFeatureVisible = IsInRange = OnScreen = WaitFarhavenScan = WaitForFirstReveal = false;
        _timeOutsideRange = _slowUpdateTimer = _pillarScale = 0;
        _lockType = LockType.Unlocked;
    }

    /// <summary>Back to the pool, for another place.</summary>
    public override void Recycle()
    {
        OnDisappear();
        base.Recycle();
    }

    public float GetActiveVisibilityDistance() => IsBikeActive ? _placement.VisibilityDistanceSubscription : _placement.VisibilityDistance;

    public float GetActiveInteractionDistance() => IsBikeActive ? _placement.InteractionDistanceSubscription : _placement.InteractionDistance;

    public bool IsInActivePlayerInteractionRange(float inaccurancyTolerance) =>
        _isFeatureVisible && DistanceFromPlayer <= GetActiveInteractionDistance() + inaccurancyTolerance;

    /// <summary>Whether only the bike brings the player that far, or somebody who comes to the flare.</summary>
    public bool IsInBikeDistance()
    {
        (var tells, var way) = Manager.PlacedFlare is { } flare
            ? (_tellsBikeAtFlare, Vector3.Distance(Transform.Position, flare))
            : (IsBikeActive, DistanceFromPlayer);
        return tells && way >= _placement.InteractionDistance && way <= _placement.InteractionDistanceSubscription;
    }

    public bool IsLocked() => _lockType != LockType.Unlocked;

    /// <summary>Whether taps count.</summary>
    public virtual bool IsInteractable() => _isVisible && Owner.ActiveInHierarchy;

    /// <summary>Whether players must build at some distance from it.</summary>
    public virtual bool CanBlockBuildablePlacement() => true;

    /// <summary>Out of the way of something that players built.</summary>
    public void MoveTo(Vector3 place, GeoCoordinates geoPosition) => (Transform.Position, GeoPosition) = (place, geoPosition);

    public void OnClick()
    {
        if (IsInteractable())
            Manager.Controller.SelectMarker(this);
    }

    /// <summary>What is over, or not for now, isn't on the map.</summary>
    public bool IsMarkerProhibited() => MissionPoint?.HasRunOut(Ged.Instance, Player, Pipeline.Time) == true
        || (Player.IsVisitingRallyFlag() && Ged.Instance.Get<MissionPlacement>(MarkerType.ToString()).HideWhenVisitingRallyFlag);

    /// <summary>The player has come near enough for the marker to be seen.</summary>
    public virtual void OnLazyCreate() => ManualFeatureVisibilityRefresh();

    /// <summary>The player is far away.</summary>
    public virtual void OnDisappear()
    {
        HUD?.Owner.Destroy();
        HUD = null;
        Visualization.Active = false;
        _timeOutsideRange = 0;
    }

    /// <summary>The wave over the map has come here.</summary>
    public virtual void Reveal()
    {
        WaitFarhavenScan = WaitForFirstReveal = false;
        ManualFeatureVisibilityRefresh();
        HUD?.ActivateSpinAnimation();
    }

    public void ManualFeatureVisibilityRefresh()
    {
        _isFeatureVisible = IsFeatureVisible();
        RefreshContent();
    }

    /// <summary>The player begins to place a flare, or has done so.</summary>
    public virtual void OnFlarePlacement() => RefreshContent();

    /// <summary>Each frame, while the player is near enough.</summary>
    public virtual void UpdateView(GeoCoordinates playerLocation)
    {
        DistanceFromPlayer = (float)playerLocation.DistanceTo(GeoPosition);
        _timeOutsideRange -= World.Clock.UnscaledDelta;
        var changed = UpdateSight() | UpdateRange() | UpdateScreen();
        if (changed)
        {
            RefreshContent();
            StoryManager.Instance.Event(GameEvent.MapMarkerChanged, this);
        }

        _slowUpdateTimer -= World.Clock.Delta;
        if (_slowUpdateTimer <= 0)
        {
            _slowUpdateTimer = SlowUpdateSeconds;
            HUD?.UpdateTexts();
        }

        UpdatePillar();
    }

    /// <summary>After something changed that the marker shows.</summary>
    public virtual void RefreshContent()
    {
        if (Manager == null)
            return;
        _lockType = MissionPoint is { } point && point.IsRevealed() ? point.GetLockType(Player, Pipeline.Time) : LockType.Unlocked;
        Button.Interactable = !IsLocked();
        Visualization.Active = OnScreen && ShowsVisualization && DistanceFromPlayer < FigureDistance;
        if (OnScreen && ShowsSign)
            HUD ??= CreateHUD();
        HUD?.RefreshContent(OnScreen && ShowsSign);
    }

    protected void Initialize(MapMarkerManager manager, MissionPlacement placement)
    {
        (Manager, _placement) = (manager, placement);
        _disappearDelay = Ged.Instance.GetConfig<int>("MapMarker.DisappearDelay");
        _tellsBikeAtFlare = Ged.Instance.GetConfig<bool>("ShowTolvarsBikeIconsWhenPlacingRallyFlag");
    }

    protected virtual bool IsFeatureVisible() => true;

    private bool IsBikeActive => Player.IsTolvarsBikeActive(Pipeline.Time);

    private MapMarkerHUD CreateHUD()
    {
        var hud = World.Copy(MapMarkerHelper.GetContent(MarkerType, MissionPoint).HUDTemplate, Manager.MapHUDRoot.Transform);
        var sign = hud.Get<MapMarkerHUD>()!;
        sign.Init(this, Manager.MapCamera);
        return sign;
    }

    /// <summary>Who drives past sees fewer missions, always the same ones.</summary>
    private bool UpdateSight()
    {
        var inSight = _isFeatureVisible && DistanceFromPlayer <= GetActiveVisibilityDistance()
            && (MissionPoint == null || Player.IsVisitingRallyFlag() || Manager.SpeedController.IsVisible(MissionPoint.Id, MissionPoint.DerivedType));
        if (inSight == _isVisible || (!inSight && _timeOutsideRange >= 0))
            return false;
        _isVisible = inSight;
        return true;
    }

    /// <summary>A moment of grace keeps the marker from flickering at the edge of the player's reach.</summary>
    private bool UpdateRange()
    {
        if (Manager.PlacedFlare is { } flare)
        {
            (bool, bool) before = (IsInRange, _isInBikeDistance);
            IsInRange = Vector3.Distance(Transform.Position, flare) <= GetActiveInteractionDistance();
            _isInBikeDistance = IsInBikeDistance();
            return (IsInRange, _isInBikeDistance) != before;
        }

        var inReach = IsInActivePlayerInteractionRange(0);
        if (inReach && _isVisible)
            _timeOutsideRange = _disappearDelay;
        if (inReach == IsInRange || (!inReach && _timeOutsideRange >= 0))
            return false;
        IsInRange = inReach;
        if (inReach)
            Manager.Controller?.OnMarkerCameIntoReach();
        return true;
    }

    private bool UpdateScreen()
    {
        ViewportPosition = Camera.WorldToViewport(Transform.Position + new Vector3(0, 2, 0));
        var onScreen = _isVisible && ViewportPosition.Z >= NearestDepth
            && MathF.Abs(ViewportPosition.X - 0.5f) < OffScreenLimit && MathF.Abs(ViewportPosition.Y - 0.5f) < OffScreenLimit;
        var isNear = DistanceFromPlayer < FigureDistance;
        if (onScreen == OnScreen && (!onScreen || isNear == Visualization.Active || !ShowsVisualization))
            return false;
        if (onScreen && !OnScreen)
            StoryManager.Instance.Event(GameEvent.MapMarkerComesVisible, null);
        OnScreen = onScreen;
        return true;
    }

    private void UpdatePillar()
    {
        if (PillarRoot == null)
            return;
        var weight = MathF.Pow(PillarRate, World.Clock.Delta * 30);
        _pillarScale = float.Lerp(ShowsPillar ? 1 : 0, _pillarScale, weight);
        var width = _pillarScale * float.Clamp(1.25f - DistanceFromPlayer / ThinPillarDistance, LeastPillarWidth, 1);
        PillarRoot.Active = OnScreen && width > 0.01f;
        PillarRoot.Transform.LocalScale = new Vector3(width, PillarHeight, 1);
        var toCamera = Camera.Transform.Position - Transform.Position;
        PillarRoot.Transform.Rotation = Angles.ToRotation(0, float.RadiansToDegrees(MathF.Atan2(-toCamera.X, -toCamera.Z)));
    }
}
