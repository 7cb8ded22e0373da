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

    public ProgessChanged? ProgressChanged { get; set; }

    public List<GuildQuestProgressViewModel> GetMissionEndPopupQuests() => _missionEndQuestViews;

    public void FlushMissionEndPopupMessages() => _missionEndQuestViews.Clear();

    private void OnQuestProgressChange(Guid player, QuestBoardRunningTask task, int amount, int boardIndex, bool isMoreGuildProgressTalentApplied)
    {
        if (GuildQuest is not { } board || player != Pipeline.PublicId)
            return;
        int count = GetCount(task, boardIndex), number = task.TaskDefinition.SquareNumber;
        int own = board.GetCompletionAmountSolo(player, task, boardIndex), group = board.GetCompletionAmountGroup(task, boardIndex);
        int shown = task.IsSoloTask ? own : group;
        string description = GetTaskDescription(task, boardIndex);
        if (ShowProgressInMissionEndPopupMessage)
        {
            var row = new GuildQuestProgressViewModel(number, description, shown, shown - amount, count, isMoreGuildProgressTalentApplied);
            int place = _missionEndQuestViews.FindIndex(view => view.QuestNumber == row.QuestNumber);
            if (place < 0)
                _missionEndQuestViews.Add(row);
            else
                _missionEndQuestViews[place] = row;
        }
        else
        {
            Sprite? icon = QuestBoardAssetHolder.Instance.GetTaskIcon(task.QuestDefinition?.QuestHook ?? "");
            string square = number.ToString(CultureInfo.InvariantCulture);
            int best = board.GetCompletionAmountBest(task, boardIndex);
            PopupManager.Instance.OpenHud<MessageFeedPopup>(popup =>
            {
                if (task.IsSoloTask)
                    popup.TopFeed.PostQuestTaskSoloMessage(
                        description, shown, best, count, amount, square, icon, Share(best), Share(own), Gain(best), Gain(own));
                else
                    popup.TopFeed.PostQuestTaskGroupMessage(description, shown, count, amount, square, icon, Share(group), Share(own), Gain(group), Gain(own));
            });
        }

        ProgressChanged?.Invoke(board.IsComplete(task, boardIndex));

        float Share(int value) => GetShare(value, count);

        float Gain(int value) => Share(value) - Share(value - amount);
    }
}
