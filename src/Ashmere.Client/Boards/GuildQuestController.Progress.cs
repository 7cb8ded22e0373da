namespace Ashmere.GuildQuest;

using System.Globalization;

/// <summary>Tells the player what he did for the board: at once, or with the results of his fight.</summary>
public sealed partial class GuildQuestController
{
    private readonly List<GuildQuestProgressViewModel> _missionEndQuestViews = [];

    /// <summary>While a fight's results are shown, they tell of the board too.</summary>
    public bool ShowProgressInMissionEndPopupMessage { get; set; }

    public List<GuildQuestProgressViewModel> GetMissionEndPopupQuests() => _missionEndQuestViews;

    public void FlushMissionEndPopupMessages() => _missionEndQuestViews.Clear();

    private void OnQuestProgressChange(Guid player, QuestBoardRunningTask task, int amount, int boardIndex, bool isMoreGuildProgressTalentApplied)
    {
        if (GuildQuest is not { } board || player != Pipeline.PublicId)
            return;
        var count = GetCount(task, boardIndex);
        var shown = task.IsSoloTask ? board.GetCompletionAmountSolo(player, task, boardIndex) : board.GetCompletionAmountGroup(task, boardIndex);
        var description = GetTaskDescription(task, boardIndex);
        if (ShowProgressInMissionEndPopupMessage)
        {
            var row = new GuildQuestProgressViewModel(task.TaskDefinition.SquareNumber, description, shown, shown - amount, count, isMoreGuildProgressTalentApplied);
            var place = _missionEndQuestViews.FindIndex(view => view.QuestNumber == row.QuestNumber);
            if (place < 0)
                _missionEndQuestViews.Add(row);
            else
                _missionEndQuestViews[place] = row;
        }
        else
        {
            PopupManager.Instance.OpenHud<MessageFeedPopup>(popup => Post(popup.TopFeed));
        }

        void Post(TopFeed feed)
        {
            var number = task.TaskDefinition.SquareNumber.ToString(CultureInfo.InvariantCulture);
            var icon = QuestBoardAssetHolder.Instance.GetTaskIcon(task.QuestDefinition?.QuestHook ?? "");
            (var own, var ownGain) = ShareAndGain(board.GetCompletionAmountSolo(player, task, boardIndex));
            if (task.IsSoloTask)
            {
                var best = board.GetCompletionAmountSolo(board.GetCompletionAmountBestPlayerId(task, boardIndex), task, boardIndex);
                (var share, var gain) = ShareAndGain(best);
                feed.PostQuestTaskSoloMessage(description, shown, best, count, amount, number, icon, share, own, gain, ownGain);
            }
            else
            {
                (var share, var gain) = ShareAndGain(shown);
                feed.PostQuestTaskGroupMessage(description, shown, count, amount, number, icon, share, own, gain, ownGain);
            }
        }

        (float Share, float Gain) ShareAndGain(int now)
        {
            var share = GetShare(task, boardIndex, now);
            return (share, share - GetShare(task, boardIndex, now - amount));
        }
    }
}
