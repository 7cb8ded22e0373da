namespace Ashmere.UX.Popup;

/// <summary>Offers a film for a reward.</summary>
public sealed class VideoAdsPopup : PopupBase
{
    private VideoAdsController _controller = null!;

    public MviController Controller { get; set; } = null!;

    /// <summary>Tells that there is no film just now.</summary>
    public SceneObject NothingReady { get; set; } = null!;

    public void Init(VideoAdsController controller)
    {
        _controller = controller;
        NothingReady.Active = false;
        Controller.Bind(new VideoAdsViewModel(controller));
        if (!controller.HasSeenTargetedAdsPrompt)
            PopupManager.Instance.Open<TargetedAdsPopup>(PopupManager.OpenFlags.Additive, popup => popup.Init(controller));
    }

    public void OnWatchNowClicked() => NothingReady.Active = !_controller.ShowAd(Ged.Instance.GetConfig<string>("AdsPlacementId"));

    public void Close() => PopupManager.Instance.Close(this);
}
