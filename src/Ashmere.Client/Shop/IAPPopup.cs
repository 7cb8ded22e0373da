namespace Ashmere.UX.Popup;

/// <summary>Tells how a purchase in the device's store goes.</summary>
public sealed class IAPPopup : MessagePopup;
