/*
 * Turns the rankings held by the quest controller into entries for the page, for this season and
 * the previous one. The two Update methods take a ranking, fetch the guilds' records and fill the
 * lists in callbacks; the loaded flags tell whether that has happened. The page's actions come in
 * through Event, which switches between the seasons, and the properties for the stones, the rest
 * and the own guild all follow that switch.
 */
namespace Ashmere.UX.Popup;

using Ashmere.GuildQuest;
using Vexo.Sdk;

public sealed class QuestLeaderboardViewModel : ViewModelBase
{
    private readonly GuildQuestController _quests;
    private readonly GuildController _guilds;
    private readonly PlayerInfoController _playerInfos;

    public QuestLeaderboardViewModel(GuildQuestController guildQuestController, GuildController guildController, PlayerInfoController playerInfoController)
    {
        (_quests, _guilds, _playerInfos) = (guildQuestController, guildController, playerInfoController);
        // Worked out once, unlike SeasonTitle, which is looked up again on each read.
        PreviousSeasonTitle = IsPreviousSeasonAccessible ? GuildQuestClientHelpers.GetSeasonTitle(PreviousSeasonId) : "";
    }

    /// <summary>In the order of their places. Guilds that were taken out leave a gap.</summary>
    public List<QuestLeaderboardEntryViewModel> CurrentSeason { get; private set; } = [];

    public List<QuestLeaderboardEntryViewModel> PreviousSeason { get; private set; } = [];

    /// <summary>The player's own guild; null until it is known.</summary>
    public QuestLeaderboardEntryViewModel? LocalGuildCurrent { get; private set; }

    public QuestLeaderboardEntryViewModel? LocalGuildPrevious { get; private set; }

    public bool ShowPreviousSeasonState { get; private set; }
    public bool IsCurrentSeasonLoaded { get; private set; }
    public bool IsPreviousSeasonLoaded { get; private set; }
    public string PreviousSeasonTitle { get; }
    public bool IsPreviousSeasonAccessible => !string.IsNullOrEmpty(PreviousSeasonId);
    public string SeasonTitle => GuildQuestClientHelpers.GetSeasonTitle(SeasonId);
    public string Timer => GuildQuestController.GetSeasonEndTimer(_guilds.Pipeline);

    // What the page shows of the two.
    public bool HasNobody => (ShowPreviousSeasonState ? _quests.PreviousGlobalLeaderboard : _quests.GlobalLeaderboard) is { Count: 0 };

    /// <summary>All that there are stand on the stones.</summary>
    public bool HasNobodyBelow => Shown.Count > 0 && Others.Count == 0;

    /// <summary>
    /// An empty ranking never sets its loaded flag, because the Update methods return before the
    /// list is built; without the first condition the page would wait forever.
    /// </summary>
    public bool IsLoading => !HasNobody && (ShowPreviousSeasonState ? !IsPreviousSeasonLoaded : !IsCurrentSeasonLoaded);
    public List<QuestLeaderboardEntryViewModel> First => Take(1);
    public List<QuestLeaderboardEntryViewModel> Second => Take(2);
    public List<QuestLeaderboardEntryViewModel> Third => Take(3);
    /// <summary>
    /// Goes by place and not by position in the list, because of the gaps: with place 2 left out,
    /// place 4 is the third entry and still belongs here.
    /// </summary>
    public List<QuestLeaderboardEntryViewModel> Others => Shown.FindAll(entry => entry.SortOrder > 3);
    public List<QuestLeaderboardEntryViewModel> Own => (ShowPreviousSeasonState ? LocalGuildPrevious : LocalGuildCurrent) is { } own ? [own] : [];

    private List<QuestLeaderboardEntryViewModel> Shown => ShowPreviousSeasonState ? PreviousSeason : CurrentSeason;
    private long Now => _guilds.Pipeline.Time;
    private string SeasonId => QuestHelpers.GetCurrentSeasonId(Ged.Instance, Now);
    private string PreviousSeasonId => QuestHelpers.GetPreviousSeasonId(Ged.Instance, Now);

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        switch (action)
        {
            // Close first leads back from the previous season, provided the current one has
            // entries to show; otherwise it falls to the plain case below, which therefore has to
            // come later.
            case "Close" when ShowPreviousSeasonState && CurrentSeason.Count > 0:
            case "ShowCurrentSeason":
                ShowPreviousSeasonState = false;
                break;
            case "Close":
                PopupManager.Instance.Close<QuestBoardLeaderboardPopup>();
                break;
            case "ShowPreviousSeason":
                AskForPreviousSeason();
                ShowPreviousSeasonState = true;
                break;
            case "ShowActionMenu" when item is QuestLeaderboardEntryViewModel entry:
                GuildInfoPopup.Open(entry.Id, _guilds, _playerInfos);
                break;
        }
    }

    public void UpdateCurrentBoard()
    {
        // Stays false until the records arrive; the earlier list is kept meanwhile.
        IsCurrentSeasonLoaded = false;
        if (_quests.GlobalLeaderboard is not { } leaderboard)
            return;
        // Either score may be ahead, so the higher counts: 120 and a latest known 150 give 150.
        var score = _guilds.Guild is { } guild ? int.Max(guild.Score, guild.LatestKnownScore) : 0;
        // Comes before the check for an empty ranking, so that the own guild is shown even when
        // nobody is ranked yet.
        FindOwn(leaderboard, score, isRanked: true, own => LocalGuildCurrent = own);
        if (leaderboard.Count == 0)
            return;
        FindAll(leaderboard, info => !info.Excluded, entries => (CurrentSeason, IsCurrentSeasonLoaded) = (entries, true));
    }

    public void UpdatePreviousBoard()
    {
        IsPreviousSeasonLoaded = false;
        if (_quests.PreviousGlobalLeaderboard is not { Count: > 0 } leaderboard)
            return;
        // The guild may not have played then.
        var played = _guilds.Guild?.PreviousSeasonId == PreviousSeasonId;
        // A guild that didn't play then gets a score of 0 and isn't looked up in the ranking,
        // which puts it behind the last place.
        FindOwn(leaderboard, played ? _guilds.Guild!.PreviousSeasonScore : 0, played, own => LocalGuildPrevious = own);
        FindAll(leaderboard, _ => true, entries => (PreviousSeason, IsPreviousSeasonLoaded) = (entries, true));
    }

    private void AskForPreviousSeason()
    {
        var id = QuestHelpers.GetPreviousSeasonLeaderboardId(Ged.Instance, Now);
        // A ranking already held for this id is used again, and turned into entries only if that
        // hasn't been done. Otherwise the id is noted and the ranking requested;
        // UpdatePreviousBoard then runs when the popup hears of an update.
        if (_quests.PreviousGlobalLeaderboard != null && _quests.PreviousGlobalLeaderboardId == id)
        {
            if (!IsPreviousSeasonLoaded)
                UpdatePreviousBoard();
            return;
        }

        _quests.PreviousGlobalLeaderboardId = id;
        _guilds.Pipeline.ExecuteCommand(new GetQuestLeaderboardCommand(id));
    }

    private void FindOwn(List<LeaderboardEntry> leaderboard, int score, bool isRanked, Action<QuestLeaderboardEntryViewModel> show) =>
        _guilds.GetGuildInfoById(_guilds.GuildId, (info, _) =>
        {
            if (info == null)
                return;
            // An unranked guild stands one behind the last, so that the distance to the next place
            // is measured against the last entry: 100 entries give place 101. In an empty ranking
            // it gets 0, which is shown as having no rank.
            if (!isRanked || !LeaderboardHelpers.TryGetPositionInLeaderboard(leaderboard, info.GuildId.ToString(), out var position))
                position = leaderboard.Count == 0 ? 0 : leaderboard.Count + 1;
            // Only the own entry is given the ranking, so only it can tell the distance to the
            // next place; those in the lists show their tag.
            show(new QuestLeaderboardEntryViewModel(info, position, score, _guilds.CanEditDetails(), leaderboard));
            MarkDirty();
        });

    /// <summary>
    /// Relies on the records coming back in the order of the ids, with null for an unknown guild,
    /// since record and score are matched by index. Places are given before anything is dropped: if
    /// the second of three is left out, the others keep places 1 and 3. An id that isn't a Guid
    /// makes Parse throw.
    /// </summary>
    private void FindAll(List<LeaderboardEntry> leaderboard, Func<GuildDiscovery, bool> isShown, Action<List<QuestLeaderboardEntryViewModel>> show) =>
        _guilds.GetGuildInfosById(leaderboard.ConvertAll(entry => Guid.Parse(entry.Id!)), (infos, _) =>
        {
            show([.. infos.Select((info, i) => info != null && isShown(info)
                ? new QuestLeaderboardEntryViewModel(info, i + 1, leaderboard[i].Score, info.GuildId == _guilds.GuildId && _guilds.CanEditDetails())
                : null).OfType<QuestLeaderboardEntryViewModel>()]);
            MarkDirty();
        });

    private List<QuestLeaderboardEntryViewModel> Take(int place) => Shown.FindAll(entry => entry.SortOrder == place);
}
