namespace Ashmere.UX.Popup;

using Korvane.Sdk.Core;

/// <summary>The first board of all is told of one thing at a time.</summary>
public sealed partial class QuestBoardViewModel
{
    private const float SecondsToNextLight = 0.06f;

    /// <summary>Whoever is new learns what squares are before there is more to read.</summary>
    public bool HasFoot => !ShowJoinAGuildOverlay
        && (!IsTutorialGuild || SelectedTask is { IsRewardTask: false } || StoryManager.Instance.IsCheckpointPassed(Checkpoint.GuildBoardTasksContextTutorialCompleted));

    public IEnumerator Light(QuestTaskFace[] faces)
    {
        Tasks.ForEach(task => task.QuestTaskDimmed = true);
        foreach (var task in Tasks.Where(task => faces.Contains(task.Face)))
        {
            task.QuestTaskDimmed = false;
            MarkDirty();
            yield return Wait.Seconds(SecondsToNextLight);
        }
    }

    public void LightChest()
    {
        if (Tasks.Find(task => task.IsLocked) is not { } chest)
            return;
        SelectedTask = chest;
        var needed = _controller.GetTasksNeededForCompletion(chest.Task);
        Tasks.ForEach(task => task.QuestTaskDimmed = task != chest && !needed.Contains(task.Task));
    }
}
