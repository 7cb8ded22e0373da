namespace Ashmere.Map;

using ObjectPool;

// Flares: what happens when the player lights one, and what becomes of free roam on the way to another and back.
public sealed partial class MapController
{
    private const string FlareStart = "flareStart", FlarePlaying = "flarePlaying";

    private GuildController GuildController => MapState.GlobalState.GuildController;

    /// <summary>The player still writes, or the star is on its way up.</summary>
    public bool IsRallyFlagDeploymentUnfinished() => PopupManager.Instance.IsOpen<RallyMessagePopup>() || _avatarAnimator?.GetBool(FlarePlaying) == true;

    /// <summary>Free roam ends, and the player stays at the flare that he visits.</summary>
    public void StopFreeRoamFromFlare()
    {
        if (Player.IsFreeRoaming)
            StopFreeRoam(Player.IsVisitingRallyFlag() ? GuildController.GetRallyFlagWithId(Player.CurrentlyVisitedRallyFlagId) : null);
    }

    public void LeaveRallyFlagDuringFreeRoam() => LeaveRallyFlagDuringFreeRoam(isCanceling: false);

    public void CancelRallyFlagDuringFreeRoam() => LeaveRallyFlagDuringFreeRoam(isCanceling: true);

    private void LeaveRallyFlagDuringFreeRoam(bool isCanceling) =>
        _locationService.TryLeaveRallyFlagDuringFreeRoam(Player.IsFreeRoamExtensionActive(Pipeline.Time), isCanceling);

    /// <summary>The way back from a flare leads to where the player really is.</summary>
    private void ForgetRallyFlag()
    {
        if (!Player.IsVisitingRallyFlag())
            return;
        GuildController.SetCurrentRallyFlag(null);
        PopupManager.Instance.Get<MapHUD>(hud => hud.AbilityMenu.RallyFlag.RefreshContent());
    }

    /// <summary>The star stands in the sky. Now the guild may read why.</summary>
    private void WriteToGuild(string flagName)
    {
        if (!World.Current.Use<OutsideServices>().HasOthers)
        {
            Shoot();
            return;
        }

        var own = PlayerInfoController.GetOwnDiscoveryInfo() ?? PlayerInfoController.CreateDefaultPlayerInfoDiscovery();
        PopupManager.Instance.Open<RallyMessagePopup>(
            PopupManager.OpenFlags.Additive,
            popup => popup.Initialize(GuildController, flagName, TextHelpers.Escape(own.PlayerName), DiscoveryClientHelper.IsUnnamed(own), SendToGuild));
    }

    private void SendToGuild(string message)
    {
        Pipeline.ExecuteCommand(new SendPushNotificationToGuildCommand(Player, message, Localization.Instance.GetText("RallyFlag.Name"), 1));
        Shoot();
    }

    private void Shoot()
    {
        if (_avatarAnimator == null)
            return;
        if (PlayerInfoController.IsAvatarAnimal())
        {
            // Without a hand for the gun.
            var shot = PoolManager.PooledInstantiate(
                MapAssetHolder.Instance.FlareGunVFX, _avatarAnimator.Transform.Position, Angles.ToRotation(-90, 0),
                _viewRoot.Transform, worldSpace: true, Activation.TemplateState);
            PoolManager.RecycleInstance(shot, ParticleSystemInstantiator.GetLifetime(shot));
            return;
        }

        _avatarAnimator.SetTrigger(FlareStart);
        _avatarAnimator.SetTrigger(FlarePlaying);
    }
}
