/*
 * Lays controls and gauges over a fight and keeps them in step with it. Init must come first,
 * since it makes the view model and the narrator that many other methods use, and it hooks the
 * first shot, which OnClose unhooks. Taps on the buttons leave as events, while shots, reloads and
 * pauses are reported through method calls. A reload spans both sides: OnReload starts it and sets
 * _reloading, and OnFrame moves the gauge and ends it by the fight's clock.
 */
namespace Ashmere.UX;

using Ashmere.Combat;
using Ashmere.Model.Combat;
using Ashmere.UX.UserInput;

/// <summary>What lies over a fight. It knows no rules: it tells what the player wants, and shows what the fight is like.</summary>
public sealed partial class CombatHUD : PopupBase
{
    private const float AlarmSeconds = 0.5f, AlarmGrowth = 0.3f;

    /// <summary>
    /// Null until Init, as are the controller and the narrator.
    /// </summary>
    private CombatHUDViewModel? _viewModel;
    private PlayerModel _player = null!;
    private CombatController? _combatController;
    private CombatNarrator? _narrator;
    /// <summary>
    /// True from OnReload until OnFrame finds the reload time used up. Meanwhile the view model
    /// shows an empty clip, whatever the weapon holds.
    /// </summary>
    private bool _reloading;

    public event Action? PauseClicked;
    public event Action? FleeClicked;
    public event Action? ReloadClicked;
    public event Action? Inited;

    /// <summary>From 0 to 1, as a developer moves the slider.</summary>
    public event Action<float>? PlayerMovementChanged;

    public MviController Controller { get; set; } = null!;
    public CombatControls Controls { get; set; } = null!;
    public Crosshair Crosshair { get; set; } = null!;
    public ReloadGauge ReloadGauge { get; set; } = null!;
    public ThrowArea ThrowArea { get; set; } = null!;
    public CombatFeed CombatFeed { get; set; } = null!;
    public ConnectivityIndicator ConnectivityIndicator { get; set; } = null!;
    public Camera FrontCamera { get; set; } = null!;
    public UiSlider PlayerMovement { get; set; } = null!;
    public SceneObject PauseIndicator { get; set; } = null!;
    public SceneObject PauseButton { get; set; } = null!;
    public UiRect PauseHeader { get; set; } = null!;
    public float PauseHeaderStandardOffsetFromTop { get; set; } = -150;

    /// <summary>Until the first shot at a bait, what the fight is about stands above the header.</summary>
    public float PauseHeaderOnBaitOffsetFromTop { get; set; } = -40;

    /// <summary>How many are left of the enemies, or how long the player is left without help.</summary>
    public SceneObject EnemyCount { get; set; } = null!;

    /// <summary>The cards of those who fight beside the player.</summary>
    public List<CombatHeroHUD> CompanionHUDs { get; } = [];

    /// <summary>
    /// Expects player.Combat to be set. The order matters: the fields come first because InitAR
    /// reads the controller, the narrator must exist before ShowWave, and Inited is raised last,
    /// when listeners can already use everything.
    /// </summary>
    public void Init(CommandPipeline pipeline, PlayerModel player, Camera combatCamera, CombatController combatController, bool showArSelect)
    {
        (_player, _combatController, _reloading) = (player, combatController, false);
        ReloadGauge.Owner.Active = PauseIndicator.Active = false;
        ShowPauseButton();
        _viewModel = new CombatHUDViewModel(pipeline, player, combatController);
        Controller.Bind(_viewModel).WithIntervalUpdates(IntervalUpdateUnit.Frames, 1);
        ConnectivityIndicator.SetPipeline(pipeline);
        Crosshair.Init(combatCamera, player.Combat!.Weapon.Id);
        ThrowArea.Init(player.GetCurrentThrowableItem());
        Controls.Init(player, ThrowArea.Rect, combatCamera, FrontCamera, combatController);
        PlayerMovement.Owner.Active = DeviceHelpers.IsMovementSliderEnabled();
        // The middle of the slider's range from 0 to 1.
        PlayerMovement.Value = 0.5f;
        _narrator = new CombatNarrator(player, combatController, CombatFeed);
        combatController.FirstShotFired += OnCombatFirstShotFired;
        // A fight without end announces its first wave at once, with a base power level of 0.
        if (combatController.IsInfiniteMode)
            ShowWave(1, 0);
        InitAR(showArSelect);
        if (!DeviceHelpers.IsCombatHUDEnabled())
            HideGraphics();
        Inited?.Invoke();
    }

    public override void OnClose()
    {
        // The controller is null if the popup closes without ever having been through Init.
        _combatController?.FirstShotFired -= OnCombatFirstShotFired;
        Controls.UnInit();
        base.OnClose();
    }

    public void ShowWave(int wave, int baseRotlingPowerLevel) => _narrator!.ShowWave(wave, baseRotlingPowerLevel);

    public void SetPlayerMovementSliderVisibility(bool isVisible)
    {
        // Where the slider is switched off for the device, a request to show it is ignored, so
        // Init's choice stands.
        if (DeviceHelpers.IsMovementSliderEnabled())
            PlayerMovement.Owner.Active = isVisible;
    }

    /// <summary>
    /// Listeners can rely on the range: 1.2 reaches them as 1, and -0.1 as 0.
    /// </summary>
    public void OnPlayerMovementChanged(float newValue) => PlayerMovementChanged?.Invoke(Math.Clamp(newValue, 0, 1));

    public void OnPauseClicked() => PauseClicked?.Invoke();

    public void OnFleeClicked() => FleeClicked?.Invoke();

    public void OnReloadClicked()
    {
        // A full clip asks for nothing: with 5 of 6 rounds the event goes out, with 6 of 6 it
        // doesn't, nor without a fight.
        if (_player.Combat is { Weapon: { } weapon } && weapon.ClipAmmo < weapon.ClipSize)
            ReloadClicked?.Invoke();
    }

    public void AimPosUpdated(Vector2 pointerPos)
    {
        Crosshair.UpdatePos(pointerPos);
        ReloadGauge.RemindReloadText();
    }

    public void OnShotFired(CombatPlayerShot shot)
    {
        // Reads the clip again from the weapon, or shows it as empty while a reload is under way.
        _viewModel!.UpdateWeaponStatus(_reloading);
        Crosshair.ShotFired((float)_player.Combat!.CurrentRecoilRadius, shot.PointerPosition);
    }

    /// <summary>The player has got another weapon in the middle of the fight.</summary>
    public void UpdateWeaponModelOnView(WeaponModel weapon)
    {
        _viewModel!.UpdateWeaponModel(weapon);
        // The crosshair depends on the weapon's id, so it is set up again just as in Init.
        Crosshair.Init(_combatController!.CombatCamera, weapon.Id);
    }

    public void OnReload()
    {
        // Only marks the start. OnFrame works out the progress and hides the gauge when it is
        // full.
        _reloading = true;
        _viewModel!.UpdateWeaponStatus(true);
        ReloadGauge.Owner.Active = true;
        ReloadGauge.StartReload();
    }

    public void OnStartChargingShot() => Crosshair.StartCharging();

    public void OnChargingShot(float charge, Ray ray) => Crosshair.Charging(charge);

    public void OnThrowableHover(ThrowableButtonHoverType hoverType) => ThrowArea.OnHover(hoverType);

    public void OnThrowableButtonCooldown(bool cooldown) => ThrowArea.SetCooldown(cooldown);

    public void OnCompanionDied() => StartRoutine(DrawEyesToEnemyCount());

    public void OnPauseChanged(bool paused)
    {
        // True in an endless fight before its first shot. The header then moves from -150 to -40,
        // and the friends' feed stays visible even under the sign of the pause.
        var besideBriefing = _combatController!.IsInfiniteMode && !_combatController.IsFirstShotFired;
        PauseHeader.AnchoredPosition = PauseHeader.AnchoredPosition with { Y = besideBriefing ? PauseHeaderOnBaitOffsetFromTop : PauseHeaderStandardOffsetFromTop };
        // A pause that the feature switch doesn't allow to be shown leaves the pause button and
        // the words where they are.
        PauseIndicator.Active = paused && GameFeatureManager.Instance.IsEnabled(GameFeature.AllowPausePopUp, true);
        PauseButton.Active = !PauseIndicator.Active;
        ShowWords(!PauseIndicator.Active, besideBriefing || !PauseIndicator.Active);
    }

    public void ShowPauseButton() => PauseButton.Active = true;

    public void HidePauseButton() => PauseButton.Active = false;

    /// <summary>Leaves the picture to something else for a while.</summary>
    public void HideFrontCanvas() => ShowFrontCanvas(false);

    public void ShowFrontCanvas()
    {
        ShowFrontCanvas(true);
        Controls.DelayThrows();
    }

    protected override void OnFrame()
    {
        // The controller is checked first because _player is also null until Init. The fight
        // itself may be gone while the HUD is still there.
        if (_combatController.Alive() == null || _player.Combat is not { } combat)
            return;
        if (World.Use<InputService>().WentDown(Key.Escape) && AnswersBackButton())
            PauseClicked?.Invoke();
        _narrator!.Update();
        // During a pause the gauge is left as it stands. The narrator above is updated all the
        // same.
        if (!_reloading || combat.Paused)
            return;
        // Both times are in milliseconds: a reload of 2000 that began at 10000 gives 0.25 at
        // 10500, and 1 at 12000, which ends it.
        var share = (float)(_combatController!.GetTime() - combat.ReloadStartedTime) / combat.Weapon.ReloadTime.ToMilliseconds();
        ReloadGauge.SetProgress(share);
        if (share < 1)
            return;
        _reloading = false;
        // With the flag down, the count comes from the weapon's clip again instead of 0.
        _viewModel!.UpdateWeaponStatus(false);
        ReloadGauge.Owner.Active = false;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Crosshair.Clear();
        CombatFeed.Clear();
        // Whoever runs from the fight does so while it rests.
        ShowWords(true, true);
    }

    /// <summary>
    /// As the pause button does, and also in the first fights, which have none. What lies above the fight has stopped it already,
    /// but for the talents' notes, and a lesson that has stopped it goes on by itself.
    /// </summary>
    private bool AnswersBackButton() => Ged.Instance.Find<Configuration>("BackButton.Enabled.Android")?.Active == true
        && (PauseIndicator.Active || (!_combatController!.IsPaused() && GameFeatureManager.Instance.IsEnabled(GameFeature.AllowPausePopUp, true)))
        && PopupManager.Instance.FindTopmostPopup() is null or TalentNotificationsPopup;

    /// <summary>What lessons and friends say would lie over the sign of the pause.</summary>
    private void ShowWords(bool ofLessons, bool ofFriends)
    {
        // Without a popup manager or a cached message feed this does nothing, and only the
        // friends' feed changes.
        PopupManager.Instance?.GetFromCache<MessageFeedPopup>()?.TopFeed.Owner.Active = ofLessons;
        CombatFeed.Owner.Active = ofFriends;
    }

    private void OnCombatFirstShotFired()
    {
        CombatFeed.Clear();
        // The button may never have been offered, or a tap has hidden it already. Then there is
        // nothing to fade.
        if (!ArSelectButton.Owner.Active)
            return;
        // Comes before the fade, so that a tap on the vanishing button can't still ask for the
        // other mode.
        ArSelectButton.Interactable = false;
        ArSelectButton.Owner.GetOrAdd<FadeOutAndDisable>().DoFadeOutAndDisable();
    }

    private IEnumerator DrawEyesToEnemyCount()
    {
        for (float passed = 0; passed < AlarmSeconds; passed += World.Clock.Delta)
        {
            // Half a sine wave: the scale is 1 at the start, 1.3 after 0.25 seconds, and back near
            // 1 at 0.5.
            EnemyCount.Transform.LocalScale = new Vector3(1 + AlarmGrowth * MathF.Sin(MathF.PI * passed / AlarmSeconds));
            yield return null;
        }

        // Frames seldom end exactly on the half second, so the last step of the wave may leave the
        // counter slightly too large.
        EnemyCount.Transform.LocalScale = Vector3.One;
    }

    /// <summary>For pictures of the fight alone. Fingers still do what they do.</summary>
    private void HideGraphics()
    {
        // Hidden graphics are included, so that what becomes active later in the fight has no
        // picture either. Hit areas stay enabled because they catch the fingers.
        foreach (var graphic in Owner.GetAllBelow<UiGraphic>(includeInactive: true))
            graphic.Enabled = graphic is UiHitArea;
    }

    private void ShowFrontCanvas(bool shown)
    {
        var canvas = Owner.GetBelow<Canvas>(includeInactive: true)!;
        // Drawing and input change together, so an invisible HUD takes no taps. Owner.Active is
        // left alone.
        canvas.Draws = canvas.TakesInput = shown;
    }
}
