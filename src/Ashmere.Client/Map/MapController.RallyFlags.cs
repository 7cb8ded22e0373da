using Ashmere.Client.Services;
using Ashmere.Model;
using Ashmere.Model.Content;
using Ashmere.UX;
using Ashmere.UX.Popup;
using Korvane.Engine;
using Korvane.Sdk.UX.Popup;

namespace Ashmere.Map;

// Flares: what happens when the player lights one, and what becomes of free roam on the way to another and back.
public sealed partial class MapController
{
    private const string c_flareStart = "flareStart", c_flarePlaying = "flarePlaying";

    private GuildController GuildController => MapState.GlobalState.GuildController;

    /// <summary>The player still writes, or the star is on its way up.</summary>
    public bool IsRallyFlagDeploymentUnfinished() => PopupManager.Instance.IsOpen<RallyMessagePopup>() || _avatarAnimator?.GetBool(c_flarePlaying) == true;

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
    private void WriteToGuild(string flagName) => PopupManager.Instance.Open<RallyMessagePopup>(
        PopupManager.OpenFlags.Additive, popup => popup.Initialize(
            GuildController, flagName,
            DiscoveryClientHelper.GetFilteredName(PlayerInfoController.GetOwnDiscoveryInfo() ?? PlayerInfoController.CreateDefaultPlayerInfoDiscovery(), isSelf: true),
            SendToGuild));

    private void SendToGuild(string message)
    {
        Pipeline.ExecuteCommand(new SendPushNotificationToGuildCommand(Player, message, Localization.Instance.GetText("RallyFlag.Name"), 1));
        _avatarAnimator?.SetTrigger(c_flareStart);
        _avatarAnimator?.SetTrigger(c_flarePlaying);
    }
}
