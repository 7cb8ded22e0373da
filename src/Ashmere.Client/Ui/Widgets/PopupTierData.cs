namespace Ashmere.UX.Popup;

/// <param name="Current">The tier that was reached, counted from 1.</param>
/// <param name="Count">How many there are.</param>
/// <param name="FillCurrentPoint">Whether the current one shows as done.</param>
public sealed record PopupTierData(int Current, int Count, bool FillCurrentPoint);
