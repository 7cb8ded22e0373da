namespace Ashmere.UX;

/// <summary>How long the player can still walk without walking, and what he can do about it.</summary>
public sealed class FreeRoamViewModel(CommandPipeline pipeline, PlayerModel player, FreeRoamController controller) : ViewModelBase
{
    private const int Minute = 60_000;

    // A button asks for them in every frame.
    private readonly long _moveWarning = Ged.Instance.GetConfig<long>("FreeRoam.DisplayTimeLeft.MoveRemainingTime");
    private readonly long _graceWarning = Ged.Instance.GetConfig<long>("FreeRoam.DisplayTimeLeft.GraceRemainingTime");

    public bool IsFreeRoamActive => player.IsFreeRoaming;

    public bool IsFreeRoamMovementAllowed => IsFreeRoamActive && player.IsFreeRoamMovementAllowed(Now);

    public bool IsFreeRoamAutoMoveEnabled => controller.IsFreeRoamAutoMoveEnabled;

    public bool IsGracePeriod => IsFreeRoamActive && player.IsFreeRoamExtensionActive(Now);

    /// <summary>Whoever has the panel open sees it anyway.</summary>
    public bool IsFreeRoamCloseToEnd =>
        IsFreeRoamActive && !controller.IsOpening && TimeLeft < (IsFreeRoamMovementAllowed ? _moveWarning : _graceWarning);

    public string Description => !IsFreeRoamActive ? Localization.Instance.GetText("FreeRoam.Description")
        : IsFreeRoamMovementAllowed ? Localization.Instance.GetText("FreeRoam.TeleportOrCancel")
        : Localization.Instance.GetText("FreeRoam.CancelOrActivateAgain", player.GetFreeRoamGraceTimeTotalTime() / Minute);

    public string CurrentFreeRoamTimeLeft => DateTimeHelpers.LocalizeTime(TimeLeft);

    public Sprite? FuelPicture => SpriteDefinitions.Instance.Get(FreeRoamController.Fuel);

    public string FreeRoamFuel => player.GetFreeRoamCount().ToString();

    public string TimerTitle => IsFreeRoamMovementAllowed || !IsFreeRoamActive
        ? Localization.Instance.GetText("FreeRoam.Roaming")
        : Localization.Instance.GetText("FreeRoam.RoamingEnding");

    public string TimerDescription => IsFreeRoamMovementAllowed
        ? Localization.Instance.GetText("FreeRoam.TimeRemaining")
        : Localization.Instance.GetText("FreeRoam.Returning");

    internal long Now => pipeline.Time;

    private long TimeLeft => IsFreeRoamMovementAllowed ? player.GetFreeRoamMovementTimeLeft(Now, false) : player.GetFreeRoamGraceTimeLeft(Now, false);
}
