/*
 * Describes one reward in the list of tiers, either a board's chest or the season's end, together
 * with the text on how far the guild is. The first constructor works out the state once, from the
 * guild's tier and board at that moment, and the texts follow from it. The task counts are read
 * from the board each time they are asked for.
 */
namespace Ashmere.UX.Popup;

using Ashmere.GuildQuest;

/// <summary>A chest of a tier, and whether the guild is there.</summary>
public sealed class BoardRewardEntryViewModel
{
    /// <summary>
    /// The index counts from 0, so in Progress it doubles as the number, counted from 1, of the
    /// board before: a locked index 2 asks for board 2.
    /// </summary>
    private readonly int _boardIndex, _tier;
    private readonly QuestBoardModel? _board;

    public BoardRewardEntryViewModel(GuildQuestController questController, int tier, int boardIndex, string title)
    {
        (_tier, _boardIndex, _board) = (tier, boardIndex, questController.GuildQuest);
        var now = questController.Pipeline.Time;
        RewardInfo = new TierRewardViewModel(QuestHelpers.GetBoardGacha(now, Ged.Instance, boardIndex, tier), Text(title));
        var reached = _board == null ? 1 : QuestHelpers.GetClampedTier(_board, Ged.Instance, now);
        // The tier decides first, the board only within the same tier. With the guild at tier 3,
        // index 1, all of tier 2 and index 0 of tier 3 are completed, index 1 is current, and
        // index 2 and tier 4 are locked. Without a board the guild counts as being at tier 1,
        // index 0.
        State = (reached.CompareTo(tier), (_board?.BoardIndex ?? 0).CompareTo(boardIndex)) switch
        {
            (0, 0) => BoardState.Current,
            ( > 0, _) or (0, > 0) => BoardState.Completed,
            _ => BoardState.Locked,
        };
    }

    /// <summary>The season's end.</summary>
    public BoardRewardEntryViewModel(GuildQuestController questController, int tier) => RewardInfo = new TierRewardViewModel(
        QuestHelpers.GetBoardSeasonEndGacha(questController.Pipeline.Time, Ged.Instance, tier), Text("QuestTierRewardsPopup.SeasonEndRewardTitle"));

    public enum BoardState
    {
        /// <summary>
        /// Also the default value, which the season's end keeps because its constructor sets no
        /// state.
        /// </summary>
        Completed = 0,
        Current = 1,
        Locked = 2,
    }

    public TierRewardViewModel RewardInfo { get; }
    public BoardState State { get; }

    public bool IsCompleted => State == BoardState.Completed;
    public bool IsLocked => State == BoardState.Locked;

    /// <summary>How many cards are in it.</summary>
    public string Cards => Text("GenericAmount", RewardInfo.Gacha?.Amount ?? 0);

    /// <summary>How far the guild is, or what has to be done before.</summary>
    public string Progress => State == BoardState.Locked
        ? _boardIndex > 0 ? Text("GuildQuest.TierRewards.CompletePreviousBoardToUnlock", _boardIndex) : Text("GuildQuest.TierRewards.CompletePreviousTierToUnlock", _tier - 1)
        : Text("GuildQuest.CompletedTasksProgress", State == BoardState.Completed ? Tasks : _board!.GetCompletedNonRewardTasksAmount(_boardIndex), Tasks);

    private int Tasks => _board?.GetCompletableTasksAmount(_boardIndex) ?? 0;

    private static string Text(string key, params object[] values) => Localization.Instance.GetText(key, values);
}
