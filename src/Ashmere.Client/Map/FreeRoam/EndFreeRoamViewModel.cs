namespace Ashmere.UX.Popup;

using Korvane.Sdk.UX.Globalization;

public sealed class EndFreeRoamViewModel(PlayerModel player, CommandPipeline pipeline, EndOfFreeRoamPopup popup) : ViewModelBase
{
    /// <summary>Afterwards he may only stay.</summary>
    public bool IsMoving => player.IsFreeRoamMovementAllowed(pipeline.Time);

    public bool IsOver => player.IsFreeRoaming && !player.IsFreeRoamTimeValid(pipeline.Time);

    public string TimerDescription => IsMoving ? Localization.Instance.GetText("FreeRoam.Roaming") : Localization.Instance.GetText("FreeRoam.HomeIn");

    public string CurrentFreeRoamTimeLeft => DateTimeHelpers.LocalizeTime(
        IsMoving ? player.GetFreeRoamMovementTimeLeft(pipeline.Time, false) : player.GetFreeRoamGraceTimeLeft(pipeline.Time, false));

    public string CancelLabel => IsMoving ? Localization.Instance.GetText("FreeRoam.WalkOn") : Localization.Instance.GetText("FreeRoam.Stay");

    public bool EffectsHolder => popup.EffectsHolder;

    public bool StopButtonPressed => popup.StopButtonPressed;

    public bool CancelButtonPressed => popup.CancelButtonPressed;

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        if (action == "Stop")
            popup.OnStopClick();
        else if (action == "Cancel")
            popup.OnCancelClick();
    }
}
