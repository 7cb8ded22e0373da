using System.Globalization;
using Ashmere.Model;
using Ashmere.UX;
using Ashmere.UX.Popup;
using Korvane.Engine;
using Korvane.Sdk.UX.Popup;

namespace Ashmere.GuildQuest;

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
        int count = GetCount(task, boardIndex);
        int shown = task.IsSoloTask ? board.GetCompletionAmountSolo(player, task, boardIndex) : board.GetCompletionAmountGroup(task, boardIndex);
        string description = GetTaskDescription(task, boardIndex);
        if (ShowProgressInMissionEndPopupMessage)
        {
            var row = new GuildQuestProgressViewModel(task.TaskDefinition.SquareNumber, description, shown, shown - amount, count, isMoreGuildProgressTalentApplied);
            int place = _missionEndQuestViews.FindIndex(view => view.QuestNumber == row.QuestNumber);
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
            string number = task.TaskDefinition.SquareNumber.ToString(CultureInfo.InvariantCulture);
            Sprite? icon = QuestBoardAssetHolder.Instance.GetTaskIcon(task.QuestDefinition?.QuestHook ?? "");
            (float own, float ownGain) = ShareAndGain(board.GetCompletionAmountSolo(player, task, boardIndex));
            if (task.IsSoloTask)
            {
                int best = board.GetCompletionAmountSolo(board.GetCompletionAmountBestPlayerId(task, boardIndex), task, boardIndex);
                (float share, float gain) = ShareAndGain(best);
                feed.PostQuestTaskSoloMessage(description, shown, best, count, amount, number, icon, share, own, gain, ownGain);
            }
            else
            {
                (float share, float gain) = ShareAndGain(shown);
                feed.PostQuestTaskGroupMessage(description, shown, count, amount, number, icon, share, own, gain, ownGain);
            }
        }

        (float Share, float Gain) ShareAndGain(int now)
        {
            float share = GetShare(task, boardIndex, now);
            return (share, share - GetShare(task, boardIndex, now - amount));
        }
    }
}
