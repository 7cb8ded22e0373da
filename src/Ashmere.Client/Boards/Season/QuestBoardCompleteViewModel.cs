/*
 * Gathers what the popup for a filled board shows: the guild's tier and the following one, the
 * board's reward, a face for each square, and the texts. The constructor looks everything up for
 * one board index, counted from 0, and the properties below only combine those results. The tier
 * messages appear for the last board alone.
 */
namespace Ashmere.UX;

using Ashmere.GuildQuest;

public sealed class QuestBoardCompleteViewModel : ViewModelBase
{
    private readonly QuestBoardModel _quest;
    private readonly int _boardIndex, _highestTier;
    private readonly bool _alreadyClaimed;

    public QuestBoardCompleteViewModel(
        GuildQuestController guildQuestController, QuestBoardModel quest, int boardIndex, string guildName, bool alreadyClaimed,
        PlayerInfoController playerInfoController)
    {
        (_quest, _boardIndex, GuildName, _alreadyClaimed) = (quest, boardIndex, guildName, alreadyClaimed);
        var ged = Ged.Instance;
        // Read once, so that the tier, the highest tier and the schedule all belong to the same
        // moment.
        var now = guildQuestController.Pipeline.Time;
        var tier = QuestHelpers.GetClampedTier(quest, ged, now);
        _highestTier = QuestHelpers.GetHighestTier(ged, now);
        // The index stands for the boards done, so it is one more than the board just filled, but
        // stays within range: of three boards, index 0 gives 1, index 1 gives 2, and index 2 stays
        // at 2.
        CurrentTier = View(tier, int.Min(boardIndex + 1, quest.BoardAmount - 1), isCurrent: true);
        NextTier = View(QuestHelpers.GetClampedTier(tier + 1, ged, now), 0, isCurrent: false);
        // Name and level both have to match a row, or First throws; the levels need an entry for
        // each board index.
        Reward = new TierRewardViewModel(
            ged.Gacha!.First(row => row.Name == quest.GachaId && row.Level == quest.GachaLevels[boardIndex]), Text("GuildQuest.CompletePopup.BoardReward"));
        // A face that isn't a chest asks for its portrait while it is made, and has none until the
        // answer comes.
        Squares = quest.CurrentTasks.ConvertAll(task => new BoardFaceViewModel(quest, task, boardIndex, playerInfoController));

        // Needs a row for the level and a schedule for this moment; if either is missing, building
        // the view throws.
        QuestTierView View(int level, int index, bool isCurrent) => new(
            guildQuestController, ged.QuestBoardTierStack!.Find(row => row.Tier == level)!,
            QuestBoardModel.GetCurrentCompetitionScheduleFromGed(ged, now, false)!.BoardColumn, index, locked: false, isCurrent);
    }

    public string GuildName { get; }
    public QuestTierView CurrentTier { get; }
    public QuestTierView NextTier { get; }

    public TierRewardViewModel Reward { get; }

    /// <summary>In the board's order: who did most of each.</summary>
    public List<BoardFaceViewModel> Squares { get; }

    /// <summary>Nobody has heard of tiers at the first board of all.</summary>
    public bool HasTiers => _quest.SeasonId != QuestBoardModel.TutorialSeasonId;

    public string TitleTopLine => Text("GuildQuest.CompletePopup.TitleTopLine");
    public string TitleBottomLine => Text("GuildQuest.CompletePopup.TitleBottomLine", _boardIndex + 1, _quest.BoardAmount);
    public string QuestTier => CurrentTier.TierTitle;
    public string TierComplete => Text("GuildQuest.CompletePopup.TierComplete", NextTier.Tier);
    public string FinalTierComplete => Text("GuildQuest.CompletePopup.FinalTierCompleteInfo", GuildName);
    /// <summary>
    /// On the last board exactly one of this and the next is true: with 5 as the highest tier, tier
    /// 4 gives the regular message and tier 5 the final one.
    /// </summary>
    public bool ShowRegularTierComplete => IsLastBoard && CurrentTier.Tier < _highestTier;
    public bool ShowFinalTierComplete => IsLastBoard && CurrentTier.Tier >= _highestTier;
    public string CloseButtonText => Text(_alreadyClaimed ? "GuildQuest.BoardRewardButton.Claimed" : "GuildQuest.BoardRewardButton.Claim");

    private bool IsLastBoard => _boardIndex == _quest.BoardAmount - 1;

    private static string Text(string key, params object[] values) => Localization.Instance.GetText(key, values);
}
