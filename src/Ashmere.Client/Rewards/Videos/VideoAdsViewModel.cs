namespace Ashmere.UX.Popup;

public sealed class VideoAdsViewModel(VideoAdsController controller) : ViewModelBase
{
    public SpriteData? VideoAdsPopupImage => SpriteDefinitions.Instance.GetData(controller.CurrentRewardedAdConfiguration?.PopupSpriteId ?? "", SpriteCategory.Downloaded);

    public bool HasImage => VideoAdsPopupImage != null;
}
