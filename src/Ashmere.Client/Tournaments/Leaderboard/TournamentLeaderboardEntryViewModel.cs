namespace Ashmere.UX.ViewModel.Tournament;

using Ashmere.Client;

/// <summary>A player on a leaderboard, and the reward for his place.</summary>
public sealed class TournamentLeaderboardEntryViewModel : ViewModelBase
{
    /// <param name="playerRank">From 1.</param>
    /// <param name="row">Who it is, and what he scored.</param>
    /// <param name="publicId">The id of whoever looks at the list.</param>
    /// <param name="gachas">All chests.</param>
    /// <param name="gachaName">The one for this place.</param>
    /// <param name="isLastRound">Whether the chest depends on the rank.</param>
    public TournamentLeaderboardEntryViewModel(int playerRank, Row row, Guid publicId, List<Gacha> gachas, string gachaName, bool isLastRound)
    {
        PlayerId = row.Player.PlayerId;
        IsSelf = PlayerId == publicId;
        (PlayerRank, PlayerScore, PlayerPortrait, PlayerLevel) = (playerRank, row.Score, row.Portrait, row.Player.Level);
        PlayerName = DiscoveryClientHelper.GetFilteredName(row.Player, IsSelf);
        GuildTag = row.Guild is { } guild && guild.GuildId != Guid.Empty ? DiscoveryClientHelper.GetFilteredTag(guild, false) : "";
        var level = TournamentExtensions.GetTournamentGachaLevel(gachas, gachaName, isLastRound, playerRank);
        RewardName = gachaName.Length == 0 ? "" : TournamentClientExtensions.GetLocalizedGachaName(gachaName);
        RewardIcon = gachas.Find(gacha => gacha.Name == gachaName && gacha.Level == level) is { ChestObject: { Length: > 0 } chest } ? SpriteDefinitions.Instance.Get(chest) : null;
        var style = TournamentAssetHolder.Instance.GetRankStyle(playerRank);
        PlayerRankStylized = style != null;
        PlayerRankIcon = style?.Icon;
        PlayerRankColor = style?.TextColor ?? TournamentAssetHolder.Instance.DefaultLeaderboardRankColor;
    }

    public Guid PlayerId { get; }
    public bool IsSelf { get; }

    /// <summary>From 1.</summary>
    public int PlayerRank { get; }

    public PortraitInfo? PlayerPortrait { get; }
    public int PlayerLevel { get; }
    public string PlayerName { get; }
    public string GuildTag { get; }
    public bool HasGuild => GuildTag.Length > 0;

    /// <summary>The place stands out.</summary>
    public bool PlayerRankStylized { get; }

    public Sprite? PlayerRankIcon { get; }
    public Color PlayerRankColor { get; }
    public int PlayerScore { get; }
    public string ScoreText => TextHelpers.Prettify(PlayerScore);
    public string RewardName { get; }
    public Sprite? RewardIcon { get; }

    /// <param name="Player">Who it is.</param>
    /// <param name="Portrait">What he looks like.</param>
    /// <param name="Guild">Null for a player without one.</param>
    /// <param name="Score">What he scored.</param>
    public sealed record Row(PlayerInfoDiscovery Player, PortraitInfo? Portrait, GuildDiscovery? Guild, int Score);
}
