namespace Ashmere.UX;

/// <summary>Leads from the map to a film for a reward, or tells when the next one comes. It hides where there are none.</summary>
public sealed class VideoAdsButton : SceneComponent
{
    private const float RefreshSeconds = 0.5f;

    private VideoAdsController? _controller;
    private double _nextRefresh;

    /// <summary>What is seen and tapped. This component stands beside it, as it hides.</summary>
    public SceneObject Root { get; set; } = null!;

    public UiButton Button { get; set; } = null!;

    public SceneObject FreeBadge { get; set; } = null!;

    public SceneObject Timer { get; set; } = null!;

    public UiText TimerText { get; set; } = null!;

    public void Initialize(VideoAdsController? videoAdsController) => _controller = videoAdsController;

    public void SwitchVisibility(bool visible) => Root.Active = visible && _controller is { IsInitialized: true };

    public void OnVideoAdButtonClicked() => PopupManager.Instance.Open<VideoAdsPopup>(PopupManager.OpenFlags.Additive, popup => popup.Init(_controller!));

    protected override void OnCreate() => Root.Active = false;

    protected override void OnFrame()
    {
        if (!Root.Active || World.Clock.UnscaledTime < _nextRefresh)
            return;
        _nextRefresh = World.Clock.UnscaledTime + RefreshSeconds;
        FreeBadge.Active = Button.Interactable = _controller!.IsAdAvailableAndReady();
        var left = _controller.GetMillisecondsUntilNextAd();
        Timer.Active = left > 0;
        if (left > 0)
            TimerText.Text = DateTimeHelpers.LocalizeTime(left);
    }
}
