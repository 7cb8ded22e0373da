namespace Ashmere.UX.Popup;

using System.Globalization;
using Ashmere.GuildQuest;

public sealed class QuestTiersViewModel : ViewModelBase
{
    private readonly GuildController _guildController;
    private readonly GuildQuestController _guildQuestController;
    private readonly Gacha? _seasonEndReward;

    public QuestTiersViewModel(GuildQuestController guildQuestController, GuildController guildController)
    {
        (_guildQuestController, _guildController) = (guildQuestController, guildController);
        var ged = Ged.Instance;
        var now = guildController.Pipeline.Time;
        var board = guildQuestController.GuildQuest!;
        var column = QuestBoardModel.GetCurrentCompetitionScheduleFromGed(ged, now, false)!.BoardColumn;
        var lesson = ged.All<TutorialGuildDetails>()[0].ActiveTutorialBoardTier;
        var own = QuestHelpers.GetClampedTier(board, ged, now);
        _seasonEndReward = QuestHelpers.GetBoardSeasonEndGacha(now, ged, own);
        Tiers = [.. ged.QuestBoardTierStack!
            .Where(row => !string.IsNullOrEmpty(row.Stack[column - 1].BoardSetId) && row.Tier == lesson == guildController.IsTutorialGuild())
            .OrderByDescending(row => row.Tier)
            .Select(row => new QuestTierView(
                guildQuestController, row, column, row.Tier == own ? board.BoardIndex : row.Tier > own ? 0 : board.BoardAmount - 1,
                locked: row.Tier > own, current: row.Tier == own))];
    }

    /// <summary>The highest first.</summary>
    public List<QuestTierView> Tiers { get; }

    public bool ShowInfo { get; private set; }

    public Sprite? SeasonEndRewardImage => _seasonEndReward == null ? null : SpriteDefinitions.Instance.Get(_seasonEndReward.ChestObject);

    /// <summary>That of the tutorial's guild is known by its key.</summary>
    public string GuildName => _guildController.IsTutorialGuild() ? Localization.Instance.GetText(_guildController.GuildName) : _guildController.GuildName;

    public string GuildTag => _guildController.Guild is not { } guild ? ""
        : $"({DiscoveryClientHelper.GetFilteredTag(guild, _guildController.Pipeline.PublicId, _guildController.GuildId, Ged.Instance.GuildRank!)})";

    public string GuildScore => (_guildController.Guild is { } guild ? int.Max(guild.LatestKnownScore, guild.Score) : 0).ToString(CultureInfo.InvariantCulture);

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        switch (action)
        {
            case "Close":
                PopupManager.Instance.Close<QuestTiersPopup>();
                break;
            case "OpenInfo":
                ShowInfo = true;
                break;
            case "CloseInfo":
                ShowInfo = false;
                break;
            case "OpenRewardsView" when item is QuestTierView tier:
                QuestTierRewardsPopup.Open(_guildQuestController, tier.Tier);
                break;
        }
    }
}
