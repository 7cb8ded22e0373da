namespace Ashmere.UX.Popup.Tournament;

/// <summary>The rules of a cup.</summary>
public sealed class TournamentInfoPopup : PopupBase
{
    public void Close() => PopupManager.Instance.Close(this);
}
