namespace Ashmere.UX.Popup;

/// <summary>A message with the look of a warning.</summary>
public sealed class WarningPopup : MessagePopup;
