using System.Globalization;
using Ashmere.Client.Services;
using Ashmere.Model;
using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.UX.Globalization;
using Korvane.Sdk.UX.Mvi;

namespace Ashmere.UX;

public sealed class FreeRoamViewModel(PlayerModel player, CommandPipeline pipeline, FreeRoamController freeRoamController) : ViewModelBase
{
    public bool IsFreeRoamActive => player.IsFreeRoaming;

    public bool IsFreeRoamMovementAllowed => player.IsFreeRoaming && player.IsFreeRoamMovementAllowed(Now);

    public bool IsFreeRoamAutoMoveEnabled => freeRoamController.IsFreeRoamAutoMoveEnabled;

    public bool IsGracePeriod => player.IsFreeRoaming && player.IsFreeRoamExtensionActive(Now);

    public bool IsFreeRoamCloseToEnd
    {
        get
        {
            if (!player.IsFreeRoaming || freeRoamController.IsOpening)
                return false;
            return player.IsFreeRoamMovementAllowed(Now)
                ? player.GetFreeRoamMovementTimeLeft(Now, false) < Ged.Instance.GetConfig<long>("FreeRoam.DisplayTimeLeft.MoveRemainingTime")
                : player.GetFreeRoamGraceTimeLeft(Now, false) < Ged.Instance.GetConfig<long>("FreeRoam.DisplayTimeLeft.GraceRemainingTime");
        }
    }

    public string Description => !player.IsFreeRoaming ? Localization.Instance.GetText("FreeRoam.Description")
        : player.IsFreeRoamMovementAllowed(Now) ? Localization.Instance.GetText("FreeRoam.TeleportOrCancel")
        : Localization.Instance.GetText("FreeRoam.CancelOrActivateAgain", player.GetFreeRoamGraceTimeTotalTime() / 60_000);

    public string CurrentFreeRoamTimeLeft => DateTimeHelpers.LocalizeTime(
        player.IsFreeRoamMovementAllowed(Now) ? player.GetFreeRoamMovementTimeLeft(Now, false) : player.GetFreeRoamGraceTimeLeft(Now, false));

    public string FreeRoamFuel => player.GetFreeRoamCount().ToString(CultureInfo.InvariantCulture);

    public string TimerTitle => player.IsFreeRoamMovementAllowed(Now)
        ? Localization.Instance.GetText("FreeRoam.Roaming") : Localization.Instance.GetText("FreeRoam.RoamingEnding");

    public string TimerDescription => player.IsFreeRoamMovementAllowed(Now)
        ? Localization.Instance.GetText("FreeRoam.TimeRemaining") : Localization.Instance.GetText("FreeRoam.Returning");

    private long Now => pipeline.Time;
}
