/*
 * Plays the highlight of a recorded fight and lets the player share it. Initialize must come
 * first: it keeps the recorder, asks it for the screenshots and builds the view model on which
 * ShowFilm and the share buttons rely. Each way of sharing ends in ValidateShareReward, which
 * reports the share and then offers the reward, plays the film again or closes. OnClose purges the
 * recorder's files, so the film lasts no longer than the popup.
 */
namespace Ashmere.UX.Popup;

using System.Drawing;
using Ashmere.Combat;
using Ashmere.UX.ViewModel;
using Korvane.Sdk.Logging;

/// <summary>Offers the film of a fight for sharing, which is rewarded once in a while. Closes at once where nothing filmed it.</summary>
public sealed class ShareMissionPopup : PopupBase
{
    private static readonly ILog s_log = LogManager.GetLogger<ShareMissionPopup>();

    private CommandPipeline _pipeline = null!;
    private PlayerModel _player = null!;
    private IScreenRecordController? _screenRecorder;
    private ShareMissionViewModel? _viewModel;
    private Action? _onCloseAction;
    private string _video = "";
    /// <summary>
    /// Read once in Initialize; ValidateShareReward goes by this value however long the popup stays
    /// open.
    /// </summary>
    private bool _rewardOnCoolDown;

    public MviController Controller { get; set; } = null!;
    /// <summary>Stands for the film where there is none to show.</summary>
    public SceneObject StaticHeadShot { get; set; } = null!;

    public VideoPlayer VideoPlayer { get; set; } = null!;
    public UiImage VideoHeadShot { get; set; } = null!;

    /// <summary>Keeps the proportions of the film.</summary>
    public AspectFitter VideoFrame { get; set; } = null!;

    public SceneObject ProcessingOverlay { get; set; } = null!;
    public SceneObject ButtonsInitial { get; set; } = null!;

    /// <summary>The player has earned something.</summary>
    public SceneObject ButtonsPostShare { get; set; } = null!;

    public SceneObject RewardAvailable { get; set; } = null!;
    public SceneObject RewardOnCooldown { get; set; } = null!;

    public void Initialize(CommandPipeline pipeline, PlayerModel player, CombatController combatController, Action? onClose) =>
        Initialize(pipeline, player, combatController.ScreenRecordController, onClose);

    public void Initialize(CommandPipeline pipeline, PlayerModel player, IScreenRecordController? recorder, Action? onClose)
    {
        (_pipeline, _player, _screenRecorder, _onCloseAction) = (pipeline, player, recorder, onClose);
        // Closing this way still runs onClose, so whoever waits for it goes on. OnOpen checks the
        // recorder again, for a popup that opens only after this call.
        if (recorder == null)
        {
            OnCloseClicked();
            return;
        }

        _rewardOnCoolDown = player.VideoShares.IsShareRewardOnCooldown(Ged.Instance, pipeline.Time);
        (RewardAvailable.Active, RewardOnCooldown.Active) = (!_rewardOnCoolDown, _rewardOnCoolDown);
        SetPostRewardState(false);
        ProcessingOverlay.Active = false;
        _video = recorder.VideoPath;
        // The view model exists only once this callback has run. Stepping to a shot needs a list
        // that isn't empty, which the pattern ensures; otherwise CurrentHeadShot stays null and
        // ShowFilm plays the whole film.
        recorder.GetScreenShots(shots =>
        {
            Controller.Bind(_viewModel = new ShareMissionViewModel(shots, player, pipeline));
            if (shots is [{ HasVideo: true }, ..])
                OnNextScreenShot();
            else
                ShowFilm();
        });
    }

    public void OnNextScreenShot()
    {
        // Before ShowFilm, which takes the moment from CurrentHeadShot.
        _viewModel!.PrepareNextHeadShot();
        ShowFilm();
        _pipeline.ExecuteCommand(new CombatVideoViewAnalyticsCommand(false));
    }

    /// <summary>Only the moment that is shown; the whole fight where none was remembered.</summary>
    public void OnShareHeadShot()
    {
        if (_viewModel!.CurrentHeadShot is not { } moment)
        {
            OnShareFullVideo();
            return;
        }

        ProcessingOverlay.Active = true;
        _screenRecorder!.ShareScreenShot(moment, (didShare, activity) => ValidateShareReward(didShare, activity, isFullVideo: false));
    }

    public void OnShareFullVideo()
    {
        _screenRecorder!.CurrentAudioListener?.Enabled = true;
        ProcessingOverlay.Active = true;
        _screenRecorder.ShareFullRecording((didShare, activity) => ValidateShareReward(didShare, activity, isFullVideo: true));
    }

    /// <summary>All of it, at its own pace. It can be shared from there with the game's name at its end.</summary>
    public void OnWatchFullVideo()
    {
        // Silences the highlight while the viewer is open. ShowFilm starts it again if the player
        // comes back without an export; an export goes straight on to sharing.
        VideoPlayer.Stop();
        PopupManager.Instance.Open<CombatVideoViewer>(popup => popup.Initialize(_screenRecorder, isExported =>
        {
            if (isExported)
                _screenRecorder!.ShareVideo(shareWithMessage: true, (didShare, activity) => ValidateShareReward(didShare, activity, isFullVideo: true));
            else
                ShowFilm();
        }));
    }

    /// <summary>
    /// OnCloseClicked goes along as the callback, so the onClose given to Initialize is still run
    /// after the reward.
    /// </summary>
    public void OnClaimReward() => PopupManager.Instance.Open<RewardPopup>(
        PopupManager.OpenFlags.CloseOthers, popup => popup.Initialize(_pipeline, _player, OnCloseClicked, RewardPopupType.Basic, false));

    public void OnCloseClicked()
    {
        // The field is emptied before the call, so onClose runs once at most, even if it leads
        // back here or several paths close the popup.
        var onClose = _onCloseAction;
        _onCloseAction = null;
        onClose?.Invoke();
        PopupManager.Instance.Close(this);
    }

    /// <summary>The picture must not be lost by accident.</summary>
    public override bool TakeBackButton() => true;

    public override void OnOpen()
    {
        base.OnOpen();
        if (_screenRecorder == null)
            PopupManager.Instance.Close(this);
    }

    public override void OnClose()
    {
        // The player stops before its target is released, and the files go last, when nothing
        // plays them any more. With Target null, a later ShowFilm makes a new picture.
        VideoPlayer.Stop();
        VideoPlayer.Target?.Release();
        VideoPlayer.Target = null;
        _screenRecorder?.PurgeVideoFilesFromDisk();
        base.OnClose();
    }

    /// <summary>To copy a film is not to show it to anybody.</summary>
    private static bool IsValidShareChannel(string channel) => Ged.Instance.InvalidShareActivities?.Exists(row => row.Activity == channel) != true;

    /// <summary>
    /// A share through a valid channel with no cooldown keeps the popup open for the reward. Any
    /// other share closes it. A failed one with a named activity shows the film again, and one with
    /// an empty name counts as given up and closes.
    /// </summary>
    private void ValidateShareReward(bool didShare, string activity, bool isFullVideo)
    {
        ProcessingOverlay.Active = false;
        if (didShare)
        {
            var isValid = IsValidShareChannel(activity);
            // Sent for each completed share, even one that earns nothing; isValid carries the
            // difference.
            _pipeline.ExecuteCommand(new CombatVideoShareCommand(_player, activity, isFullVideo, 0, activity, isValid));
            s_log.Info(() => $"User did share full video, activity {activity}");
            if (!_rewardOnCoolDown && isValid)
            {
                SetPostRewardState(true);
                return;
            }
        }
        else
        {
            s_log.Info(() => "User did not share full video");
            // It was on its way and didn't arrive: the film is still here for another try.
            if (activity.Length > 0)
            {
                ShowFilm();
                return;
            }
        }

        OnCloseClicked();
    }

    /// <summary>The seconds around the moment, over and over, slow and near.</summary>
    private void ShowFilm()
    {
        // Checked each time, since the path alone doesn't prove that there is a file.
        var exists = File.Exists(_video);
        (StaticHeadShot.Active, VideoHeadShot.Owner.Active) = (!exists, exists);
        if (!exists)
            return;
        var ged = Ged.Instance;
        var size = _screenRecorder!.VideoCaptureSize;
        float aspect = VideoFrame.Ratio = size.X / size.Y, length = ged.GetConfig<float>("Share.Video.Highlight.Length");
        var moment = _viewModel!.CurrentHeadShot;
        // Without a moment the cut is centred on the middle of the picture.
        var part = _screenRecorder.GetScreenShotUvRect(moment?.PointOfInterest ?? new Vector2(0.5f), ged.GetConfig<float>("Share.Video.Highlight.Zoom"), aspect);
        // Made once and used again for each further highlight.
        VideoPlayer.Target ??= new Picture((int)size.X, (int)size.Y) { Moves = true };
        // The vertical edges are passed in reverse, the far one first: a part at (0.25, 0.25) of
        // size 0.5 by 0.5 becomes (0.25, 0.75, 0.75, 0.25).
        VideoHeadShot.Sprite = new Sprite(VideoPlayer.Target) { Source = new Vector4(part.X, part.Y + part.Height, part.X + part.Width, part.Y) };
        (VideoPlayer.PlaybackSpeed, VideoPlayer.Loops) = (ged.GetConfig<float>("Share.Video.Highlight.Speed"), true);
        // Puts the moment in the middle: at 10 seconds with a length of 4 it starts at 8. A moment
        // at 1 second would start at -1, so it starts at 0 and the moment comes earlier than the
        // middle.
        if (moment != null)
            VideoPlayer.Play(_video, MathF.Max(moment.TimeOfInterest - length / 2, 0), length);
        else
            VideoPlayer.Play(_video);
    }

    private void SetPostRewardState(bool postReward) => (ButtonsInitial.Active, ButtonsPostShare.Active) = (!postReward, postReward);
}
