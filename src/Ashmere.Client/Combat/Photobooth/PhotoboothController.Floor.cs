namespace Ashmere.Combat;

using Korvane.Sdk.Logging;

// The real floor, and the place on it that the player points at.
public sealed partial class PhotoboothController
{
    private const float ParticleSize = 0.025f;

    /// <summary>Where the feet of a figure belong in an upright picture.</summary>
    private static readonly Vector2 s_aim = new(0.5f, 0.25f);

    private static readonly Color s_particleColor = new(1, 0.92f, 0.016f, 0.5f);

    private IARController? _arController;
    private Transform? _arRoot;
    private float _groundPositionY;
    private SceneObject? _placementMarker;
    private ARIntroParticles? _arIntroParticles;
    private bool _validPlacement;

    public event Action? ARInitialized;

    /// <summary>Tells the key of the text that says why.</summary>
    public event Action<string>? ARFailed;

    public bool AREnabled => _arController != null;

    public IARController? ARController => _arController;

    /// <summary>Looks for the floor. Only where the device can find one.</summary>
    public void InitAR()
    {
        ARMovementBounds.PlaceAround(CombatCamera)?.Active = false;
        _arController = World.Use<AugmentedReality>().FloorFinder!();
        _arController.InitialisedHandler += OnARInitialised;
        _arController.FailedHandler += OnARFailed;
        _arController.LostHandler += OnARLost;
        _arIntroParticles = ARIntroParticles.Follow(_arController, s_particleColor, ParticleSize);
        _arController.Init(CombatCamera);
        InitScreenRecording();
    }

    public void RepositionAR() => _arController?.Reposition();

    protected override void OnFrame() => UpdatePlacement();

    private void OnARInitialised(Transform arRoot)
    {
        s_log.Info(() => "AR initialised");
        _arController!.InitialisedHandler -= OnARInitialised;
        _arController.OutsideBoundsHandler += OnAROutsideBoundsChanged;
        (_arRoot, _groundPositionY) = (arRoot, arRoot.Position.Y);
        _arIntroParticles?.FadeParticleColorTo(s_particleColor.WithAlpha(0), 4);
        ARInitialized?.Invoke();
        _combatCameraComponent.SetAR(true);
        _recorder?.SetupCamera(CombatCamera, CombatCamera.Owner.GetOrAdd<SoundListener>());
        _placementMarker = World.Copy(CombatAssetHolder.Instance.ARPlacementMarker!, arRoot);
        _state = PhotoboothState.Placing;
    }

    private void OnARFailed(string localizationString)
    {
        _arController!.FailedHandler -= OnARFailed;
        ARFailed?.Invoke(localizationString);
    }

    private static void OnARLost(bool lost)
    {
        if (lost)
            s_log.Info(() => "AR lost");
    }

    /// <summary>A picture may be taken from anywhere.</summary>
    private static void OnAROutsideBoundsChanged(bool outside) { }

    private void UpdatePlacement()
    {
        _validPlacement = false;
        if (_arController == null || _placementMarker == null)
            return;
        if (_state != PhotoboothState.Placing || !_arController.HitTest(CombatCamera.PixelSize * s_aim, out var place))
        {
            _placementMarker.Active = false;
            return;
        }

        _validPlacement = IsValidPlacement(place);
        _placementMarker.Transform.Position = place;
        _placementMarker.Active = true;
        _placementMarker.Get<ARPlacementOutline>()?.SetBlockFillActive(!_validPlacement);
        PlacingItemAction?.Invoke();
    }

    private bool IsValidPlacement(Vector3 position) => _items.Concat(_pooledItems).All(
        item => Vector3.DistanceSquared(item.Transform.Position, position) >= MinPlacementDistance * MinPlacementDistance);
}
