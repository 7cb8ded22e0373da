namespace Ashmere.UX.Popup.Tournament;

/// <summary>The leaderboard of the player's own group.</summary>
public sealed class TournamentLeaderboardPopup : TournamentLeaderboardPopupBase;
