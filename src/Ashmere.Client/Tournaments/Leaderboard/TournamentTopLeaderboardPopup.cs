namespace Ashmere.UX.Popup.Tournament;

/// <summary>That of the top division, which everybody may see.</summary>
public sealed class TournamentTopLeaderboardPopup : TournamentLeaderboardPopupBase;
