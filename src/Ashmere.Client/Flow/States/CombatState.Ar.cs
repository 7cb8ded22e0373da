namespace Ashmere.States;

// The player may take the fight to his own floor before its first shot.
public sealed partial class CombatState
{
    private ARIntroPopup? _arIntroPopup;
    private bool _cameraPermissionRequestAnswered, _cameraPermissionGranted;

    private void OpenHud(bool showArSelect) => _session!.OpenHud(
        showArSelect && GameFeatureManager.Instance.IsEnabled(GameFeature.ARCombatAvailable, true) && (_cameraPermissionGranted || !_cameraPermissionRequestAnswered),
        OnARModeSelected);

    private void OnARModeSelected()
    {
        _session!.HideHud();
        _pipeline.ExecuteCommand(new CombatModeSelectAnalyticsCommand(true));
        CombatController.StartRoutine(WaitForCameraPermissionResult());
    }

    private IEnumerator WaitForCameraPermissionResult()
    {
        // Somebody may be introduced at this very moment.
        while (PopupManager.Instance.IsOpen<RotlingIntroductionPopup>())
            yield return null;
        DeviceHelpers.IsCameraAllowed(isAllowed => (_cameraPermissionRequestAnswered, _cameraPermissionGranted) = (true, isAllowed));
        while (!_cameraPermissionRequestAnswered)
            yield return null;
        if (_cameraPermissionGranted)
        {
            CombatController.ARInitialized += OnARInitialised;
            CombatController.ARFailed += OnARFailed;
            CombatController.InitAR();
            PopupManager.Instance.Open<ARIntroPopup>(popup =>
            {
                _arIntroPopup = popup;
                popup.Init(forceStartAnimator: false, timedCancel: true);
                popup.SwitchModeClicked += OnARCancelled;
            });
        }
        else
        {
            DeviceHelpers.OpenWarningPopup("Combat.ArPermissionDenied.Title", "Combat.ArPermissionDenied.Message");
            OpenHud(showArSelect: false);
        }

        if (_player.Combat!.Paused)
            CombatController.Pause(false, ignoreTimeScaleChange: false, showPopupWhenPaused: true);
    }

    private void OnARInitialised()
    {
        _arIntroPopup?.SwitchModeClicked -= OnARCancelled;
        _arIntroPopup?.OnPlaneFound();
        StoryManager.Instance.Event(GameEvent.ArModeInitialized, null);
        OpenHud(showArSelect: false);
    }

    /// <summary>Only the player can end a fight that has lost its floor.</summary>
    private void OnARFailed(string localizationString) => PopupManager.Instance.Open<WarningPopup>(popup => popup.Initialize(
        Localization.Instance.GetText("Combat.Ar.Error.Title"), Localization.Instance.GetText(localizationString), null, CombatController.OnFleeClicked, null, null, true, null));

    private void OnARCancelled()
    {
        CombatController.OnARCancelled();
        CloseARIntro();
        OpenHud(showArSelect: false);
    }

    private void CloseARIntro()
    {
        _arIntroPopup?.SwitchModeClicked -= OnARCancelled;
        _arIntroPopup = null;
        PopupManager.Instance.Close<ARIntroPopup>();
    }
}
