namespace Ashmere.UX.Popup;

using Ashmere.GuildQuest;
using Vexo.Sdk;

/// <summary>A guild in the season's ranking.</summary>
/// <param name="info">Its public record.</param>
/// <param name="sortOrder">Its place, from 1 on.</param>
/// <param name="score">That of the season.</param>
/// <param name="canEdit">Its own people read its name as it is.</param>
/// <param name="leaderboard">Tells how far it is to the next place; null where nobody asks.</param>
public sealed class QuestLeaderboardEntryViewModel(GuildDiscovery info, int sortOrder, int score, bool canEdit, List<LeaderboardEntry>? leaderboard = null)
{
    public Guid Id => Info.GuildId;
    public GuildDiscovery Info { get; } = info;
    public int SortOrder { get; } = sortOrder;
    public int Score { get; } = score;
    public string Name { get; } = DiscoveryClientHelper.GetFilteredName(info, canEdit);
    public string GuildTag { get; } = DiscoveryClientHelper.GetFilteredTag(info, canEdit);

    /// <summary>The place above, the first for the first.</summary>
    public int NextRank { get; } = leaderboard == null ? 0 : int.Max(1, sortOrder - 1);

    public int NextRankScore => leaderboard?.ElementAtOrDefault(NextRank - 1)?.Score ?? 0;

    /// <summary>With its unit: a bare number beside a name could be anything.</summary>
    public string ScoreText => Text("GuildQuest.Score.TaskComplete", Score);

    public string SortOrderLabel => SortOrder < 1 ? Text("GuildQuest.Leaderboard.NoRank") : Text("GuildQuest.Leaderboard.Rank", SortOrder);

    public string ScoreToNextRankLabel => Text("GuildQuest.Leaderboard.ScoreToNextRank", int.Max(0, NextRankScore - Score), NextRank);

    /// <summary>How near the next place is: 1 for whoever has reached it.</summary>
    public float TierProgress => NextRankScore == Score ? 1 : (float)Score / NextRankScore;

    public bool ShowScoreToNextRankLabel => SortOrder > 1;

    public bool ShowRankIcon => RankIcon != null;

    public Sprite? RankIcon => RankStyle?.Icon;

    public Color RankColor => RankStyle?.TextColor ?? Color.White;

    /// <summary>Beneath the name. Its own people know the tag, and rather hear how far it is to the next place.</summary>
    public string Detail => leaderboard != null && ShowScoreToNextRankLabel ? ScoreToNextRankLabel : GuildTag;

    private QuestBoardAssetHolder.RankStyle? RankStyle => QuestBoardAssetHolder.Instance.GetRankStyle(SortOrder);

    private static string Text(string key, params object[] values) => Localization.Instance.GetText(key, values);
}
