namespace Ashmere.UX.Popup;

/// <summary>Asks once whether films may be chosen by what the network knows of the player.</summary>
public sealed class TargetedAdsPopup : PopupBase
{
    private VideoAdsController _controller = null!;

    public MviController Controller { get; set; } = null!;

    public void Init(VideoAdsController controller)
    {
        _controller = controller;
        Controller.Bind(new VideoAdsViewModel(controller));
    }

    public void OnAcceptClicked() => Answer(true);

    public void OnDeclineClicked() => Answer(false);

    /// <summary>Whoever doesn't answer is asked again next time.</summary>
    public void OnCloseClicked()
    {
        PopupManager.Instance.Close(this);
        PopupManager.Instance.Close<VideoAdsPopup>();
    }

    private void Answer(bool accepts)
    {
        _controller.AnswerTargetedAds(accepts);
        PopupManager.Instance.Close(this);
    }
}
