namespace Ashmere.UX.Popup;

using Ashmere.GuildQuest;

/// <summary>One of the guild's tiers: how far it is, and what it brings.</summary>
public sealed class QuestTierView
{
    private const int Boards = 3;

    private readonly GuildQuestController? _questController;
    private readonly QuestBoardTierStack_Stack _stack;
    private readonly int _boardIndex;
    private readonly Func<bool> _isLastPointFull;

    /// <param name="questController">Knows the board.</param>
    /// <param name="stack">The tier's row.</param>
    /// <param name="boardColumn">Which of its boards this week has, counted from 1.</param>
    /// <param name="boardIndex">How many of its boards are done.</param>
    /// <param name="locked">The guild isn't there yet.</param>
    /// <param name="current">The guild is there.</param>
    public QuestTierView(GuildQuestController? questController, QuestBoardTierStack stack, int boardColumn, int boardIndex, bool locked, bool current)
        : this(questController, stack.Tier, boardColumn, boardIndex, locked, current, () => boardIndex == Boards - 1 && !current)
    {
    }

    /// <summary>The tier that runs.</summary>
    public QuestTierView(GuildQuestController questController, int boardIndex, long time)
        : this(questController, GetTier(questController, time), GetColumn(questController, time), boardIndex, false, true, () => questController.IsCompleted(boardIndex))
    {
    }

    private QuestTierView(GuildQuestController? questController, int tier, int boardColumn, int boardIndex, bool locked, bool current, Func<bool> isLastPointFull)
    {
        (_questController, _boardIndex, _isLastPointFull, Tier, IsLocked, IsCurrent) = (questController, boardIndex, isLastPointFull, tier, locked, current);
        _stack = QuestBoardModel.GetStack(tier, boardColumn, Ged.Instance.QuestBoardTierStack!);
        var reward = Ged.Instance.FindGacha(_stack.SeasonEndGachaName, _stack.SeasonEndGachaLevel);
        Reward = new TierRewardViewModel(reward, Text("GuildQuest.CompletePopup.BoardReward"));
    }

    public int Tier { get; }

    /// <summary>Where it stands on the way up. That of the tutorial's guild is the first.</summary>
    public int Step => _questController?.GuildQuest is { IsFakeBoard: true } ? 1 : Tier;

    /// <summary>For parts that show several of its sides at once.</summary>
    public QuestTierView Self => this;

    public TierRewardViewModel Reward { get; }
    public PopupTierData TierData => new(_boardIndex + 1, Boards, _isLastPointFull());
    public bool IsLocked { get; }
    public bool IsCurrent { get; }
    public bool IsCompleted => !IsLocked && !IsCurrent;

    /// <summary>A chest of the board is being opened.</summary>
    public bool IsClaimingReward { get; set; }

    /// <summary>Whether the board's own reward can be had: only after all of its chests.</summary>
    public bool ShowClaim => _questController is { } quests && quests.IsCompleted(_boardIndex) && !quests.HasCollected(_boardIndex)
        && !IsClaimingReward && quests.HasCollectedRewardTasks(_boardIndex);

    public string ClaimButtonText => _questController == null ? ""
        : Text(_questController.HasCollected(_boardIndex) ? "GuildQuest.BoardRewardButton.Claimed" : "GuildQuest.BoardRewardButton.Claim");

    public string TierTitle => Text("GuildQuest.CompletePopup.TierTitle", Step);
    public string TierName => Text(QuestHelpers.GetTierTitleLocalizationId(_stack));
    public Sprite? Emblem => QuestBoardAssetHolder.Instance.GetTierEmblemSprite(_stack);
    public Sprite? BorderImage => QuestBoardAssetHolder.Instance.GetTierEmblemBorder(_stack);
    public string LockedText => Text("GuildQuest.TierLocked", Tier - 1);

    public string CompletedTasksText => _questController?.GuildQuest is { } board
        ? Text("GuildQuest.CompletedTasksProgress", board.GetCompletedNonRewardTasksAmount(_boardIndex), board.GetCompletableTasksAmount(_boardIndex)) : "";

    public Sprite? TierRewardImage => Reward.Icon;
    public string ScoreGain => Text("GuildQuest.Score.TierComplete", _stack.ScoreAdditionPerTierComplete);

    private static int GetTier(GuildQuestController quests, long time) =>
        quests.GuildQuest is { } board ? QuestHelpers.GetClampedTier(board, Ged.Instance, time) : 1;

    private static int GetColumn(GuildQuestController quests, long time) =>
        QuestBoardModel.GetCurrentCompetitionScheduleFromGed(Ged.Instance, time, quests.GuildQuest is { IsFakeBoard: true })?.BoardColumn ?? 1;

    private static string Text(string key, params object[] values) => Localization.Instance.GetText(key, values);
}
