namespace Ashmere.UX.Popup;

/// <summary>A lesson is about one square of each kind: the first that there is. While it points at one, no other answers.</summary>
public sealed partial class QuestPopup
{
    private FrameRoutine? _lighting;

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

    /// <summary>Lets the squares with such a face light up one after another, and all others step back.</summary>
    public void Light(params QuestTaskFace[] faces)
    {
        SelectNone();
        _lighting = _viewModel is { } board ? StartRoutine(board.Light(faces)) : null;
    }

    /// <summary>Shows the first locked chest with its row and its column.</summary>
    public void LightChest()
    {
        SelectNone();
        _viewModel?.LightChest();
    }

    private void ForgetLessons() => CompletedTaskSelectedForTutorial = IncompleteTaskSelectedForTutorial = RewardTaskSelectedForTutorial = null;
}
