namespace Ashmere.UX.Popup;

/// <summary>A lesson is about one square of each kind: the first that there is. While it points at one, no other answers.</summary>
public sealed partial class QuestPopup
{
    public QuestBoardRunningTask? CompletedTaskSelectedForTutorial { get; set; }

    public QuestBoardRunningTask? IncompleteTaskSelectedForTutorial { get; set; }

    public QuestBoardRunningTask? RewardTaskSelectedForTutorial { get; set; }

    public bool IsAllowedByLesson(QuestBoardRunningTask task)
    {
        return Allows(RiggedFeature.QuestBoardCompleteTaskStepInProgress, CompletedTaskSelectedForTutorial)
            && Allows(RiggedFeature.QuestBoardInCompleteTaskStepInProgress, IncompleteTaskSelectedForTutorial)
            && Allows(RiggedFeature.QuestBoardRewardTaskStepInProgress, RewardTaskSelectedForTutorial);

        bool Allows(RiggedFeature step, QuestBoardRunningTask? wanted) => task == wanted || !StoryManager.Instance.IsRigged(step);
    }

    private void ForgetLessons() => CompletedTaskSelectedForTutorial = IncompleteTaskSelectedForTutorial = RewardTaskSelectedForTutorial = null;
}
