/*
 * Receives the finished message when the player sends it from RallyMessagePopup.
 */
namespace Ashmere.UX.Popup;

public delegate void SetRallyFlagMessageHandler(string message);
