namespace Ashmere.UX.Popup;

/// <summary>What can't be had at the moment.</summary>
public enum FeatureDisabledPopupMode
{
    None = 0,
    Social = 1,
    SharedRegion = 2,
    MissingContent = 3,
}
