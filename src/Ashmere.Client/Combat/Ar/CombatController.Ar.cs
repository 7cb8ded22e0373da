namespace Ashmere.Combat;

using Ashmere.Model.Combat;

// The same fight on the player's own floor, between his chairs. The model knows nothing of it.
public sealed partial class CombatController
{
    private const float RaisedAngle = 55, MostSecondsToRaise = 12, ParticleSize = 0.04f;

    private static readonly Color s_particleColor = new(1, 0.92f, 0.016f);

    private IARController? _arController;
    private Transform? _arRoot;
    private ARIntroParticles? _arIntroParticles;
    private ARLookUpSign? _arLookUpSign;
    private SceneObject? _movementBounds;
    private Watermark? _watermark;
    private Vector3 _initialCameraPosition;
    private Quaternion _initialCameraRotation;
    private bool _outsidePlayerBounds;

    /// <summary>The fight rests because the game went into the background.</summary>
    private bool _restsInBackground;

    /// <summary>The floor is found.</summary>
    public event Action? ARInitialized;

    /// <summary>In the middle of the fight. Tells the key of the text that says why.</summary>
    public event Action<string>? ARFailed;

    public event OutsideARBoundsChangedEventHandler? OutsideARBoundsChanged;

    public bool AREnabled => _arController != null;

    /// <summary>Where everybody of the fight belongs.</summary>
    private Transform Stage => _arRoot ?? Transform;

    private float StageYaw => Angles.FromRotation(Stage.Rotation).Y;

    /// <summary>Takes the place away and looks for a floor. Only where the device can find one.</summary>
    public void InitAR()
    {
        if (_player.Checkpoints.GetAmountPassed(Checkpoint.ARTutorialCompleted) < 1)
            StoryManager.Instance.MarkCheckpoint(Checkpoint.ARTutorialCompleted);
        (_initialCameraPosition, _initialCameraRotation) = (CombatCamera.Transform.Position, CombatCamera.Transform.Rotation);
        RemoveActors();
        ShowFloor(true);

        _movementBounds = ARMovementBounds.PlaceAround(CombatCamera);
        if (!DeviceHelpers.IsCombatHUDEnabled())
            _movementBounds?.GetAllBelow<Drawable>(includeInactive: true).ForEach(part => part.Enabled = false);

        _arController = World.Use<AugmentedReality>().FloorFinder!();
        _arController.InitialisedHandler += OnARInitialised;
        _arController.FailedHandler += OnARFailed;
        _arController.LostHandler += OnARLost;
        _arIntroParticles = ARIntroParticles.Follow(_arController, s_particleColor, ParticleSize);
        _arController.Init(CombatCamera);
    }

    /// <summary>The player would rather fight where he was.</summary>
    public void OnARCancelled() => ReturnToPlace();

    /// <summary>The fight is over. Everything is as it was before, for the next one.</summary>
    public void ShutDownAR()
    {
        if (_arController == null)
            return;
        EndAR();
        ShowFloor(false);
    }

    public void OnRepositionClicked() => RepositionAR();

    public void RepositionAR()
    {
        _arController?.Reposition();
        ResetNavigation();
    }

    /// <summary>The player has read that there is no camera.</summary>
    public void OnCameraPermissionDeniedOk() => Pause(false, ignoreTimeScaleChange: false, showPopupWhenPaused: true);

    public void ToggleWatermark(bool on)
    {
        _watermark ??= World.Find<Watermark>(includeInactive: true);
        _watermark?.Image.Enabled = on && !DeviceHelpers.IsARWatermarkDisabled();
    }

    protected override void OnPause(bool paused) => FollowBackground();

    protected override void OnFocus(bool focused) => FollowBackground();

    /// <summary>Who turns to another window must not lose his fight there. Whoever minimises this one is back when he also has its focus again.</summary>
    private void FollowBackground()
    {
        if (World.Paused || !World.Focused)
        {
            _restsInBackground |= _combat is { Paused: false } && !_combatEnded;
            Pause(true, ignoreTimeScaleChange: false, showPopupWhenPaused: true);
            return;
        }

        if (!_restsInBackground)
            return;
        _restsInBackground = false;
        // A lesson may allow the menu only now, or no longer.
        if (PauseChanged is { } show && GameFeatureManager.Instance.IsEnabled(GameFeature.AllowPausePopUp, true))
            show(true);
        else
            Pause(false, ignoreTimeScaleChange: false, showPopupWhenPaused: false);
    }

    private void OnARInitialised(Transform arRoot)
    {
        _arController!.InitialisedHandler -= OnARInitialised;
        _arController.OutsideBoundsHandler += OnAROutsideBoundsChanged;
        _arRoot = arRoot;
        // Its nodes say where everybody stands, though nobody sees it.
        _environment!.Transform.SetParent(arRoot, keepWorld: false);
        ARInitialized?.Invoke();
        _combatCameraComponent.SetAR(true);
        if (CombatAssetHolder.Instance.ARLookUpSign is { } sign)
        {
            _arLookUpSign = World.Copy(sign, arRoot).Get<ARLookUpSign>()!;
            _arLookUpSign.Transform.Position += new Vector3(0, 0.01f, 0);
            _arLookUpSign.FadeIn(0.5f, 0.8f);
        }

        InitScreenRecording();
        ToggleWatermark(true);
        StartRoutine(WaitForDeviceRaised());
    }

    /// <summary>He was asked to look at the floor, and would miss the beginning.</summary>
    private IEnumerator WaitForDeviceRaised()
    {
        _pipeline.ExecuteCommand(new PauseCombatCommand(_combat, true));
        yield return null;
        for (float waited = 0; waited < MostSecondsToRaise && !IsRaised(); waited += World.Clock.UnscaledDelta)
            yield return null;
        Pause(false, ignoreTimeScaleChange: false, showPopupWhenPaused: true);
        _arIntroParticles?.FadeParticleColorTo(s_particleColor.WithAlpha(0), 4);
        var sign = _arLookUpSign?.Transform.Position ?? default;
        _arController!.Reposition();
        _arLookUpSign?.Transform.Position = sign;
        StartRoutine(DelayedStartRecording(2));
        InitWeapons(showFPSAvatar: !DeviceHelpers.HideFPSAvatarInAR());
        InitActors();
        ResetNavigation();
        _arLookUpSign?.FadeOut(4);

        bool IsRaised() => CombatCamera.Transform.Up.Y > MathF.Cos(RaisedAngle * MathF.PI / 180);
    }

    private void OnARFailed(string localizationString)
    {
        _arController!.FailedHandler -= OnARFailed;
        if (!_firstShotFired)
        {
            ReturnToPlace();
            return;
        }

        if (ARFailed == null)
            return;
        ARFailed(localizationString);
        RemoveActors();
        EndAR();
    }

    private void OnARLost(bool isLost)
    {
        if (!isLost && _actorsInitialised)
            ResetNavigation();
    }

    private void OnAROutsideBoundsChanged(bool outside)
    {
        OutsideARBoundsChanged?.Invoke(outside);
        _outsidePlayerBounds = outside;
        Pause(outside, ignoreTimeScaleChange: false, showPopupWhenPaused: true);
    }

    /// <summary>The fight begins anew where it was before the player chose his own floor.</summary>
    private void ReturnToPlace()
    {
        RemoveActors();
        EndAR();
        ShowFloor(false);
        InitWeapons(showFPSAvatar: true);
        InitActors();
        Pause(false, ignoreTimeScaleChange: false, showPopupWhenPaused: true);
    }

    private void EndAR()
    {
        EndFilming();
        var controller = _arController!;
        (_arController, _arRoot, _outsidePlayerBounds) = (null, null, false);
        controller.OutsideBoundsHandler -= OnAROutsideBoundsChanged;
        controller.Terminate();
        _movementBounds.Alive()?.Destroy();
        _arLookUpSign.Alive()?.Owner.Destroy();
        _arIntroParticles.Alive()?.Owner.Destroy();
        (_arLookUpSign, _arIntroParticles) = (null, null);
        ToggleWatermark(false);
        _combatCameraComponent.SetAR(false);
        (CombatCamera.Transform.Position, CombatCamera.Transform.Rotation) = (_initialCameraPosition, _initialCameraRotation);
    }

    /// <summary>Either the player's own floor or the place that the fight was to have.</summary>
    private void ShowFloor(bool isSeen)
    {
        World.Find<ARLightsController>(includeInactive: true)?.ToggleLights(isSeen);
        _groundPlane.Owner.Get<GroundPlane>()!.Look?.Active = isSeen;
        var place = _environment!.Owner;
        place.Active = !isSeen;
        place.Transform.SetParent(null, keepWorld: false);
        (place.Transform.LocalPosition, place.Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
    }
}
