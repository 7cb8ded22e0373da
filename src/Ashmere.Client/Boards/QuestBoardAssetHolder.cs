namespace Ashmere.GuildQuest;

using Korvane.Sdk.Core;

/// <summary>The art of the guilds' boards: what tasks and tiers look like. The first entry that fits is the one.</summary>
public sealed class QuestBoardAssetHolder : AssetHolder<QuestBoardAssetHolder>
{
    /// <summary>Ends the name of a downloaded emblem's border.</summary>
    public const string BorderIdentifier = "_Border";

    /// <summary>By quest hook; those of empty chests by the chest.</summary>
    public List<TaskIcon> TaskIcons { get; set; } = [];

    /// <summary>Ranks that stand out; the others have the colours below.</summary>
    public List<RankStyle> RankStyles { get; set; } = [];

    public Color DefaultLeaderboardRankColor { get; set; } = Color.White;
    public Color DefaultLeaderboardScoreColor { get; set; } = Color.White;

    /// <summary>How large the list of a task's members is: the first row for one of them, the last for all who are more.</summary>
    public List<LeaderboardScrollConfiguration> GuildInternalLeaderboardGroupTask { get; set; } = [];

    public List<LeaderboardScrollConfiguration> GuildInternalLeaderboardSoloTask { get; set; } = [];
    public List<LeaderboardScrollConfiguration> GuildInternalLeaderboardCompletedTask { get; set; } = [];

    /// <summary>By season.</summary>
    public List<BoardBackground> BoardBgs { get; set; } = [];

    public List<TierEmblem> TierEmblems { get; set; } = [];

    public Sprite? GetTaskIcon(string id) => TaskIcons.Find(icon => icon.Id == id)?.ImageName;

    public Sprite? GetQuestBoardBackground(string id) => BoardBgs.Find(ground => ground.Id == id)?.Template;

    public TierEmblem? GetTierEmblem(string embledId) => TierEmblems.Find(emblem => emblem.Id == embledId);

    public RankStyle? GetRankStyle(int rank) => RankStyles.Find(style => style.Rank == rank);

    public LeaderboardScrollConfiguration? GetLeaderboardScrollConfigurationForTask(bool isTaskCompleted, bool isGroupTask, bool isSoloTask, int leaderboardEntryCount)
    {
        var rows = isTaskCompleted ? GuildInternalLeaderboardCompletedTask : isGroupTask ? GuildInternalLeaderboardGroupTask : isSoloTask ? GuildInternalLeaderboardSoloTask : [];
        return leaderboardEntryCount <= 0 || rows.Count == 0 ? null : rows[int.Min(leaderboardEntryCount, rows.Count) - 1];
    }

    /// <summary>A published emblem goes before the one that came with the game.</summary>
    public Sprite? GetTierEmblemSprite(QuestBoardTierStack_Stack? stack) =>
        stack?.EmblemIdForStack is { } id ? GetDownloadedTierEmblem(id) ?? GetTierEmblem(id)?.Sprite : null;

    public Sprite? GetTierEmblemBorder(QuestBoardTierStack_Stack? stack) =>
        stack?.EmblemIdForStack is { } id ? GetDownloadedTierEmblem(id + BorderIdentifier) ?? GetTierEmblem(id)?.Border : null;

    /// <summary>Null until it has arrived.</summary>
    public Sprite? GetDownloadedTierEmblem(string embledId) =>
        SpriteDefinitions.Instance.GetData(embledId, SpriteCategory.Downloaded) is { } data ? data.DownloadedIcon?.Icon ?? data.SmallDownloadedIcon?.Icon : null;

    // Drawn when somebody first looks at them.
    public sealed record TaskIcon(string Id, Func<Sprite> Draw)
    {
        public Sprite ImageName => field ??= Draw();
    }

    public sealed record RankStyle(int Rank, Sprite? Icon, Color TextColor);

    public sealed record LeaderboardScrollConfiguration(bool EnableScroll, int PreferredHeight);

    public sealed record BoardBackground(string Id, Func<Sprite> Draw)
    {
        public Sprite Template => field ??= Draw();
    }

    public sealed record TierEmblem(string Id, Func<Sprite> Draw, Sprite? Border = null)
    {
        public Sprite Sprite => field ??= Draw();
    }
}
