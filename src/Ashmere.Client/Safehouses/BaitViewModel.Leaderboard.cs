namespace Ashmere.UX.Popup;

using System.Globalization;

/// <summary>Who has fought at the bait, and how well.</summary>
public sealed partial class BaitViewModel
{
    public List<BaitPlayer> BaitPlayers { get; private set; } = [];

    /// <summary>Whoever built the bait, even if he never came.</summary>
    public List<BaitPlayer> FounderBaitPlayer { get; private set; } = [];

    /// <summary>The player's own place, also when it is beyond those that are shown.</summary>
    public List<BaitPlayer> YourPositionBaitPlayer { get; private set; } = [];

    public bool HasEntries => _bait.LeaderboardEntryList.Count > 0;
    public bool ShowLeaderboard => HasEntries;
    public bool ShouldShowYourScore => !IAmFounder && YourPositionBaitPlayer is [{ Score: > 0 }];

    /// <summary>The player has a place, but not among the best.</summary>
    public bool NotInTopList => ShouldShowYourScore && !BaitPlayers.Contains(YourPositionBaitPlayer[0]);

    public void RefreshBaitPlayerData()
    {
        var ids = _bait.GetAllLeaderboardEntryIds();
        if (Guid.TryParse(_bait.OwnerId, out var founder) && !ids.Contains(founder))
            ids.Add(founder);
        _playerInfos?.GetPlayerInfos(ids, (portraits, infos) =>
        {
            // A founder who never fought comes after everybody else.
            List<BaitPlayer> all =
                [.. ids.Select((id, i) => MakeRow(id, infos[i], portraits[i])).OrderByDescending(row => _bait.HasParticipated(row.Guid)).ThenByDescending(row => row.Score)];
            for (var i = 0; i < all.Count; i++)
                all[i].SetRank(i + 1);
            BaitPlayers = [.. all.Where(row => _bait.HasParticipated(row.Guid)).Take(Ged.Instance.GetConfig<int>("Bait.MaxLeaderboardSize"))];
            FounderBaitPlayer = all.FindAll(row => row.Guid == founder);
            YourPositionBaitPlayer = all.FindAll(row => row.Guid == _pipeline.PublicId);
            MarkDirty();
        });
    }

    private BaitPlayer MakeRow(Guid id, PlayerInfoDiscovery info, PortraitInfo portrait)
    {
        var isUser = id == _pipeline.PublicId;
        var row = new BaitPlayer
        {
            Guid = id,
            InboxId = info.InboxId,
            Name = DiscoveryClientHelper.GetFilteredName(info, isUser),
            Score = _bait.GetLeaderboardEntry(id)?.Score ?? 0,
            Portrait = portrait,
            GuildName = GetText("BaitPopup.NoGuild"),
            Level = info.Level.ToString(CultureInfo.InvariantCulture),
            IsUser = isUser ? _popup.UserColor : _popup.NonUserColor,
            IsFounder = id.ToString() == _bait.OwnerId,
        };
        if (info.GuildId != Guid.Empty)
            _guilds?.GetGuildInfoById(info.GuildId, (guild, found) =>
            {
                if (found && guild != null)
                    row.GuildName = DiscoveryClientHelper.GetFilteredName(guild, info.GuildId == _guilds.GuildId && _guilds.CanEditDetails());
                MarkDirty();
            });
        return row;
    }

    private void ShowActions(BaitPlayer row)
    {
        if (_guilds != null)
            SocialActionPopup.OpenIfValid(_guilds, row.Guid, popup => popup.Show(_guilds, new PlayerInbox(row.Guid, row.InboxId), row.Name, null));
    }

    public sealed class BaitPlayer
    {
        public Guid Guid { get; init; }
        public Guid InboxId { get; init; }
        public string Name { get; init; } = "";
        public int Score { get; init; }
        public string ScoreText => TextHelpers.Prettify(Score);
        public string Rank { get; private set; } = "";
        public PortraitInfo Portrait { get; init; } = PortraitInfo.Default;

        /// <summary>Arrives later.</summary>
        public string GuildName { get; set; } = "";

        public string Level { get; init; } = "";
        public Color IsUser { get; init; }
        public bool IsFounder { get; init; }

        public void SetRank(int rank) => Rank = $"#{rank}";
    }
}
