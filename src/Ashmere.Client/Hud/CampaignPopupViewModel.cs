namespace Ashmere.UX.Popup;

public sealed class CampaignPopupViewModel : ViewModelBase
{
    public SpriteData? Background => SpriteDefinitions.Instance.GetData("CampaignBackground", SpriteCategory.Downloaded);

    public bool HasBackground => Background != null;
}
