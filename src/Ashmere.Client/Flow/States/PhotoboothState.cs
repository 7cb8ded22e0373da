/*
 * Runs the photo booth scene from entry to exit. Entering clears away the map and open popups,
 * builds the controller, opens the HUD and starts AR, in that order, because the later steps all
 * use the controller. The HUD and the share popup are tied to the controller by events that are
 * hooked up when each is set up and unhooked when it is closed. The fields _hud and _sharePopup
 * hold what is open, and being null means that there is nothing to unhook.
 */
namespace Ashmere.States;

using Ashmere.Combat;
using Ashmere.Map;
using Ashmere.Model.Analytics;
using Ashmere.UX.UserInput;
using Korvane.Sdk.Logging;

/// <summary>The player takes a picture of one of his cards' things on his own floor.</summary>
public sealed class PhotoboothState : SceneStateBase<SceneInfo.Photobooth>
{
    private static readonly ILog s_log = LogManager.GetLogger<PhotoboothState>();

    private CommandPipeline _pipeline = null!;
    private PlayerModel _player = null!;
    private PhotoboothHUD? _hud;
    private SharePhotoboothPopup? _sharePopup;
    private ARIntroPopup? _arIntroPopup;

    public PhotoboothController Photobooth { get; private set; } = null!;

    public FpsStatistics FpsStatistics { get; private set; } = null!;

    protected override IEnumerator OnSceneEnter()
    {
        // The scene can be entered without a map view, and then there is nothing to shut down.
        if (MapView.HasInstance)
            MapView.Instance.ShutDown();
        PopupManager.Instance.CloseAll();
        // The player must be loaded by now, since Player is taken without a check.
        var session = GetParent<GlobalState>();
        (_player, _pipeline) = (session.Player!, session.Pipeline);
        var controls = World.Current.Find<PhotoboothControls>()!;
        // Comes before the controls, the HUD and AR, since Photobooth is null until this has run.
        InitPhotoboothController(controls);
        controls.Init(Photobooth);
        OpenPhotoboothHud(showRecordButtons: false);
        StoryManager.Instance.Event(GameEvent.EnterPhotobooth, null);
        s_log.Debug(() => "Init AR");
        StartAR();
        yield break;
    }

    protected override IEnumerator OnSceneExit()
    {
        // The HUD goes before Photobooth.ShutDown, so its handlers are off the controller by then.
        ClosePhotoboothHud();
        // CloseSharePopup would not do here: it shows and refreshes the HUD, and _hud is null by
        // now.
        if (_sharePopup != null)
            PopupManager.Instance.Close<SharePhotoboothPopup>();
        PopupManager.Instance.Close<ARIntroPopup>();
        Photobooth.ShutDown();
        StoryManager.Instance.Event(GameEvent.ExitPhotobooth, null);
        yield break;
    }

    private void InitPhotoboothController(PhotoboothControls controls)
    {
        var world = World.Current;
        // A CombatCamera already on the sway view's owner is used again, so that a second one is
        // not added.
        var camera = world.Find<CameraSwayView>()!.Owner.GetOrAdd<CombatCamera>();
        var owner = world.ActiveScene.Add("PhotoboothController");
        Photobooth = owner.Add<PhotoboothController>();
        Photobooth.Init(_player, _pipeline, camera, controls);
        FpsStatistics = owner.Add<FpsStatistics>();
        FpsStatistics.UpdateIntervalSeconds = 2;
    }

    /// <summary>The player was asked for the camera before he came here.</summary>
    private void StartAR()
    {
        // Both handlers are added before InitAR, so an outcome raised during that call is not
        // lost. The field is read when the event comes, and a plane found before the intro popup
        // exists is passed over.
        Photobooth.ARInitialized += () => _arIntroPopup?.OnPlaneFound();
        // The reason is a text key, not a text, and is looked up here. Leave is handed to the
        // popup and ends the state by the "close" transition.
        Photobooth.ARFailed += reason => PopupManager.Instance.Open<WarningPopup>(popup => popup.Initialize(
            Localization.Instance.GetText("Combat.Ar.Error.Title"), Localization.Instance.GetText(reason), null, Leave, null, null, true, null));
        Photobooth.InitAR();
        PopupManager.Instance.Open<ARIntroPopup>(popup =>
        {
            _arIntroPopup = popup;
            popup.Init(forceStartAnimator: false, timedCancel: false);
        });

        static void Leave() => StateManager.Instance.ApplyStateTransition("close");
    }

    private void OpenPhotoboothHud(bool showRecordButtons)
    {
        // Opening twice would add each handler twice.
        if (PopupManager.Instance.IsOpen<PhotoboothHUD>())
            return;
        // Each handler added here has its counterpart in ClosePhotoboothHud, and the two lists
        // must stay alike.
        PopupManager.Instance.OpenHud<PhotoboothHUD>(hud =>
        {
            _hud = hud;
            hud.Init(_player, Photobooth.CombatCamera, Photobooth, showRecordButtons);
            Photobooth.ScaleChangedAction += hud.OnScaleChanged;
            Photobooth.PoseChangedAction += hud.OnPoseChanged;
            Photobooth.ItemPlacedAction += hud.OnItemPlaced;
            Photobooth.ShareAction += OpenSharePopup;
            Photobooth.PlacingItemAction += hud.PlacingItem;
            Photobooth.FilmFailed += hud.RefreshUI;
        });
    }

    private void ClosePhotoboothHud()
    {
        if (_hud is not { } hud)
            return;
        // Cleared first, so that a second call returns at the check above.
        _hud = null;
        Photobooth.ScaleChangedAction -= hud.OnScaleChanged;
        Photobooth.PoseChangedAction -= hud.OnPoseChanged;
        Photobooth.ItemPlacedAction -= hud.OnItemPlaced;
        Photobooth.ShareAction -= OpenSharePopup;
        Photobooth.PlacingItemAction -= hud.PlacingItem;
        Photobooth.FilmFailed -= hud.RefreshUI;
        PopupManager.Instance.CloseHud<PhotoboothHUD>(null);
    }

    private void OpenSharePopup(bool isStillImage)
    {
        // _hud is set whenever this runs, because ShareAction is hooked up only after _hud and
        // unhooked when the HUD closes.
        PopupManager.Instance.SetVisible(_hud!, false);
        if (PopupManager.Instance.IsOpen<SharePhotoboothPopup>())
            return;
        PopupManager.Instance.Open<SharePhotoboothPopup>(popup =>
        {
            _sharePopup = popup;
            popup.Initialize(_pipeline, isStillImage, Photobooth, null);
            popup.SaveAction += SaveRecordedContent;
            popup.ShareAction += ShareRecordedContent;
            popup.CloseAction += CloseSharePopup;
        });
    }

    private void CloseSharePopup()
    {
        if (_sharePopup is not { } popup)
            return;
        // The field is cleared and the handlers are taken off before Close, so a close action
        // raised by it cannot lead back in here.
        _sharePopup = null;
        popup.SaveAction -= SaveRecordedContent;
        popup.ShareAction -= ShareRecordedContent;
        popup.CloseAction -= CloseSharePopup;
        PopupManager.Instance.Close<SharePhotoboothPopup>();
        Photobooth.ScreenRecordController?.InitExportRecording();
        PopupManager.Instance.SetVisible(_hud!, true);
        _hud!.RefreshUI();
    }

    private void ShareRecordedContent(bool isStillImage)
    {
        // Sent before the sharing starts, so it counts attempts, whatever comes of them.
        _pipeline.ExecuteCommand(new SharePhotoboothAnalyticsCommand(isStillImage));
        var recorder = Photobooth.ScreenRecordController!;
        if (isStillImage)
            recorder.ShareImage(shareWithMessage: true, OnShared);
        else
            recorder.ShareVideo(shareWithMessage: true, OnShared);

        // The popup is told that sharing is over whether it succeeded or not. It may have closed
        // meanwhile, hence the null check.
        void OnShared(bool isShared, string activity) => _sharePopup?.ShareDismissed();
    }

    /// <summary>
    /// Pictures come from the controller's FilePath, videos from the recorder's VideoPath. The
    /// routine runs on the controller, and its result does not change what the popup is told.
    /// </summary>
    private void SaveRecordedContent(bool isStillImage) => Photobooth.StartRoutine(Keepsake.Keep(
        isStillImage ? Photobooth.FilePath : Photobooth.ScreenRecordController!.VideoPath, (isKept, folder) => _sharePopup?.ShareDismissed()));
}
