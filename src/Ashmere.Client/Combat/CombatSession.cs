using Ashmere.Model;
using Ashmere.UX.UserInput;
using Korvane.Engine;
using Korvane.Sdk.ModelFramework;

namespace Ashmere.Combat;

/// <summary>One fight in the loaded scene, from its first frame to its last: the controller, and what fingers tell it.</summary>
public sealed class CombatSession
{
    private CombatControls? _controls;

    /// <param name="player">Has a fight in which everybody stands ready.</param>
    public CombatSession(PlayerModel player, CommandPipeline pipeline)
    {
        World world = World.Current;
        CombatCamera camera = world.Find<CameraSwayView>(includeInactive: true)!.Owner.GetOrAdd<CombatCamera>();
        Controller = world.ActiveScene.Add("CombatController").Add<CombatController>();
        Controller.Init(player, pipeline, camera);
    }

    public CombatController Controller { get; }

    /// <summary>The controls must be initialised; whoever else listens to them does so afterwards.</summary>
    public void Connect(CombatControls controls)
    {
        _controls = controls;
        controls.ShotFired += Controller.OnShotFired;
        controls.Reload += Controller.OnReload;
        controls.SpreadBullets += Controller.OnSpreadBullets;
        controls.InitPenetratingShot += Controller.OnPenetratingShot;
        controls.ApplyRecoil += Controller.OnApplyRecoil;
        controls.ScopeZoom += Controller.OnScopeZoom;
        controls.DisableScopeZoom += Controller.OnDisableScopeZoom;
        controls.StartChargingShot += Controller.OnStartChargingShot;
        controls.ChargingShot += Controller.OnChargingShot;
        controls.EndChargingShot += Controller.OnEndChargingShot;
    }

    public void Disconnect()
    {
        if (_controls is not { } controls)
            return;
        controls.ShotFired -= Controller.OnShotFired;
        controls.Reload -= Controller.OnReload;
        controls.SpreadBullets -= Controller.OnSpreadBullets;
        controls.InitPenetratingShot -= Controller.OnPenetratingShot;
        controls.ApplyRecoil -= Controller.OnApplyRecoil;
        controls.ScopeZoom -= Controller.OnScopeZoom;
        controls.DisableScopeZoom -= Controller.OnDisableScopeZoom;
        controls.StartChargingShot -= Controller.OnStartChargingShot;
        controls.ChargingShot -= Controller.OnChargingShot;
        controls.EndChargingShot -= Controller.OnEndChargingShot;
        _controls = null;
    }

    public void End()
    {
        Disconnect();
        if (Controller.Destroyed)
            return;
        Controller.Uninit();
        Controller.Owner.Destroy();
    }
}
