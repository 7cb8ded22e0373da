/*
 * Ties a CombatController, which it creates in the active scene, to the CombatHUD for the length
 * of a fight. GetReady runs over several frames and hands the controller its player, pipeline and
 * camera; OpenHud then has Connect subscribe both sides to each other's events, and HideHud has
 * Disconnect undo that. The HUD may be hidden and opened again within one session. End closes the
 * popups first and then takes the controller down. ShowTalents needs no session and is waited for
 * on its own.
 */
namespace Ashmere.Combat;

using Ashmere.UX.UserInput;

/// <summary>One fight in the loaded scene, from its first frame to its last: the controller, and what fingers tell it.</summary>
public sealed class CombatSession
{
    private readonly PlayerModel _player;
    private readonly CommandPipeline _pipeline;
    /// <summary>
    /// Both values are kept because Connect runs as a callback of the popup manager, not within
    /// OpenHud's own arguments, and Disconnect needs the same delegate again.
    /// </summary>
    private bool _showArSelect;
    private Action? _arSelected;

    /// <param name="player">Has a fight in which everybody stands ready.</param>
    public CombatSession(PlayerModel player, CommandPipeline pipeline)
    {
        (_player, _pipeline) = (player, pipeline);
        // The controller gets a scene object of its own, so End can destroy that object without
        // touching anything else.
        Controller = World.Current.ActiveScene.Add("CombatController").Add<CombatController>();
        // Skipped when the popup is not in the cache. One that ShowTalents has opened before
        // learns of its controller here.
        PopupManager.Instance.GetFromCache<TalentNotificationsPopup>()?.Combat = Controller;
    }

    public CombatController Controller { get; }

    /// <summary>Brings weapons, place and people into the scene, each in a frame of its own.</summary>
    public IEnumerator GetReady()
    {
        var scene = Controller.Owner.Scene!;
        // The scene must contain a CameraSwayView, active or not, otherwise this throws. The
        // combat camera is put on the same object, or reused if it is already there.
        Controller.Init(_player, _pipeline, scene.Find<CameraSwayView>(includeInactive: true)!.Owner.GetOrAdd<CombatCamera>());
        yield return null;
        Controller.InitPlace();
        yield return null;
        Controller.InitActors();
    }

    /// <param name="showArSelect">Whether the player may take the fight to his own floor, if the device can find it.</param>
    public void OpenHud(bool showArSelect = false, Action? arSelected = null)
    {
        (_showArSelect, _arSelected) = (showArSelect, arSelected);
        // An open HUD is not connected again, since a second round of subscriptions would have
        // each shot handled twice.
        if (!PopupManager.Instance.IsOpen<CombatHUD>())
            PopupManager.Instance.OpenHud<CombatHUD>(Connect);
    }

    public void CloseHud()
    {
        // HideHud alone leaves the talents popup open; this closes both.
        HideHud();
        PopupManager.Instance.Close<TalentNotificationsPopup>();
    }

    /// <summary>While the device looks for a floor.</summary>
    public void HideHud() => PopupManager.Instance.CloseHud<CombatHUD>(popup => Disconnect((CombatHUD)popup));

    /// <summary>Before everybody gets ready, because some talents act at once. The first time, their signs still load.</summary>
    public static IEnumerator ShowTalents(PlayerModel player)
    {
        // Set by the callback, whether that comes at once or frames later. Until it comes the
        // routine keeps waiting, so whoever waits for it goes no further.
        var shown = false;
        PopupManager.Instance.Open<TalentNotificationsPopup>(PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive, popup =>
        {
            popup.Initialize(player);
            shown = true;
        });
        while (!shown)
            yield return null;
    }

    public void End()
    {
        // The handlers go while the controller still exists, so no input reaches it during or
        // after Uninit.
        CloseHud();
        // The controller may already be gone, and then there is nothing left to take down.
        if (Controller.Destroyed)
            return;
        Controller.Uninit();
        Controller.Owner.Destroy();
    }

    /// <summary>The fight hears of everything first, so that the screen shows what has become of it.</summary>
    private void Connect(CombatHUD hud)
    {
        var controls = hud.Controls;
        // Handlers run in the order in which they were added, so for each event with two listeners
        // the controller's line must stay above the HUD's.
        controls.AimPosUpdated += Controller.OnAim;
        controls.AimPosUpdated += hud.AimPosUpdated;
        controls.ShotFired += Controller.OnShotFired;
        controls.ShotFired += hud.OnShotFired;
        controls.Reload += Controller.OnReload;
        controls.Reload += hud.OnReload;
        // Reloading has two sources, the controls and a button of the HUD, and both lead to the
        // same pair of handlers.
        hud.ReloadClicked += Controller.OnReload;
        hud.ReloadClicked += hud.OnReload;
        controls.SpreadBullets += Controller.OnSpreadBullets;
        controls.InitPenetratingShot += Controller.OnPenetratingShot;
        controls.ApplyRecoil += Controller.OnApplyRecoil;
        controls.ScopeZoom += Controller.OnScopeZoom;
        controls.DisableScopeZoom += Controller.OnDisableScopeZoom;
        controls.StartChargingShot += Controller.OnStartChargingShot;
        controls.StartChargingShot += hud.OnStartChargingShot;
        controls.ChargingShot += Controller.OnChargingShot;
        controls.ChargingShot += hud.OnChargingShot;
        controls.EndChargingShot += Controller.OnEndChargingShot;
        controls.ThrowableAim += Controller.OnThrowableAim;
        controls.ThrowableThrow += Controller.OnThrowableThrow;
        controls.ThrowableCancel += Controller.OnThrowableCancel;
        // These two concern the look of the throwable button and go to the HUD alone.
        controls.SetThrowableButtonCooldown += hud.OnThrowableButtonCooldown;
        controls.ThrowableButtonHover += hud.OnThrowableHover;
        hud.PauseClicked += Controller.OnPauseClicked;
        hud.FleeClicked += Controller.OnFleeClicked;
        hud.RepositionClicked += Controller.OnRepositionClicked;
        // May be null when OpenHud got no callback; adding null to an event changes nothing.
        hud.ARSelectClicked += _arSelected;
        // From here the direction turns: the controller reports and the HUD shows.
        Controller.OutsideARBoundsChanged += hud.OnAROutsideBoundsChanged;
        Controller.CompanionDied += hud.OnCompanionDied;
        Controller.PauseChanged += hud.OnPauseChanged;
        Controller.ShowNextWaveAction += hud.ShowWave;
        // Opening and closing a pausing popup call the same handler as the pause button. These
        // events belong to the popup manager, not to the HUD, so they hold on to the controller
        // until Disconnect removes them.
        PopupManager.Instance.PausingPopupOpened += Controller.OnPauseClicked;
        PopupManager.Instance.PausingPopupClosed += Controller.OnPauseClicked;
        // Added before Init below, so that the controller also hears an Inited raised during that
        // call.
        hud.Inited += Controller.OnHUDInitied;
        Controller.CompanionHUDs = hud.CompanionHUDs;
        // Stays last, so that the HUD starts with all its listeners and the companion HUDs in
        // place.
        hud.Init(_pipeline, _player, Controller.CombatCamera, Controller, _showArSelect);
    }

    /// <summary>
    /// The mirror of Connect: whoever adds a subscription there must remove it here, or it outlives
    /// the HUD's closing and doubles when the HUD opens again. Removal works because delegates to
    /// the same method of the same object are equal.
    /// </summary>
    private void Disconnect(CombatHUD hud)
    {
        var controls = hud.Controls;
        controls.AimPosUpdated -= Controller.OnAim;
        controls.AimPosUpdated -= hud.AimPosUpdated;
        controls.ShotFired -= Controller.OnShotFired;
        controls.ShotFired -= hud.OnShotFired;
        controls.Reload -= Controller.OnReload;
        controls.Reload -= hud.OnReload;
        hud.ReloadClicked -= Controller.OnReload;
        hud.ReloadClicked -= hud.OnReload;
        controls.SpreadBullets -= Controller.OnSpreadBullets;
        controls.InitPenetratingShot -= Controller.OnPenetratingShot;
        controls.ApplyRecoil -= Controller.OnApplyRecoil;
        controls.ScopeZoom -= Controller.OnScopeZoom;
        controls.DisableScopeZoom -= Controller.OnDisableScopeZoom;
        controls.StartChargingShot -= Controller.OnStartChargingShot;
        controls.StartChargingShot -= hud.OnStartChargingShot;
        controls.ChargingShot -= Controller.OnChargingShot;
        controls.ChargingShot -= hud.OnChargingShot;
        controls.EndChargingShot -= Controller.OnEndChargingShot;
        controls.ThrowableAim -= Controller.OnThrowableAim;
        controls.ThrowableThrow -= Controller.OnThrowableThrow;
        controls.ThrowableCancel -= Controller.OnThrowableCancel;
        controls.SetThrowableButtonCooldown -= hud.OnThrowableButtonCooldown;
        controls.ThrowableButtonHover -= hud.OnThrowableHover;
        hud.PauseClicked -= Controller.OnPauseClicked;
        hud.FleeClicked -= Controller.OnFleeClicked;
        hud.RepositionClicked -= Controller.OnRepositionClicked;
        hud.ARSelectClicked -= _arSelected;
        Controller.OutsideARBoundsChanged -= hud.OnAROutsideBoundsChanged;
        Controller.CompanionDied -= hud.OnCompanionDied;
        hud.Inited -= Controller.OnHUDInitied;
        Controller.PauseChanged -= hud.OnPauseChanged;
        Controller.ShowNextWaveAction -= hud.ShowWave;
        PopupManager.Instance.PausingPopupOpened -= Controller.OnPauseClicked;
        PopupManager.Instance.PausingPopupClosed -= Controller.OnPauseClicked;
    }
}
