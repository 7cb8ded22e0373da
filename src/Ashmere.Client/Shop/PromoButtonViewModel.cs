namespace Ashmere.UX;

/// <summary>The picture that was published with a promotion.</summary>
public sealed class PromoButtonViewModel(string iconId) : ViewModelBase
{
    public SpriteData? PromoItemIcon => SpriteDefinitions.Instance.GetData(iconId, SpriteCategory.Downloaded);

    public bool HasPromoItemIcon => PromoItemIcon != null;
}
