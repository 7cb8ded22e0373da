/*
 * Holds one member's row in a task's ranking. Whoever creates it sets the plain values once, while
 * the icon and the colours are looked up from the rank number on each read.
 */
namespace Ashmere.UX.Popup;

using Ashmere.GuildQuest;

/// <summary>What one member did for a task.</summary>
public sealed class QuestTaskLeaderboardEntryViewModel
{
    public Guid Id { get; init; }
    public int RankNumber { get; init; }
    public string PlayerName { get; init; } = "";
    public PortraitInfo? Portrait { get; init; }
    public int Score { get; init; }
    public bool ShowRankIcon => RankIcon != null;
    public Sprite? RankIcon => RankStyle?.Icon;
    public Color RankColor => RankStyle?.TextColor ?? QuestBoardAssetHolder.Instance.DefaultLeaderboardRankColor;
    public Color ScoreColor => RankStyle?.TextColor ?? QuestBoardAssetHolder.Instance.DefaultLeaderboardScoreColor;
    public bool IsCurrentPlayer { get; init; }

    /// <summary>As a share of what the task asks for.</summary>
    public float CompletedAmountSolo { get; init; }

    /// <summary>
    /// Null for a rank without a style of its own: the icon is then hidden and both colours fall
    /// back to the holder's defaults.
    /// </summary>
    private QuestBoardAssetHolder.RankStyle? RankStyle => QuestBoardAssetHolder.Instance.GetRankStyle(RankNumber);
}
