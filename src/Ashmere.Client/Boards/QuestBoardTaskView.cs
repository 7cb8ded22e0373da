namespace Ashmere.UX.Popup;

using System.Globalization;
using Ashmere.GuildQuest;

/// <summary>A square of the guild's board, as the player sees it.</summary>
public sealed class QuestBoardTaskView(QuestBoardRunningTask task, GuildQuestController controller, PlayerInfoController playerInfoController, QuestPopup questPopup)
{
    private readonly Contributor _best = new(), _rival = new();

    public QuestBoardRunningTask Task { get; } = task;

    /// <summary>The chosen square, and what a chosen chest still waits for.</summary>
    public bool QuestHighlight { get; set; }

    /// <summary>Another square is chosen.</summary>
    public bool QuestTaskDimmed { get; set; }

    public QuestTaskFace Face => QuestTaskClaimed
        ? controller.IsNotAvailableForJoiningPlayer(Task, BoardIndex) ? QuestTaskFace.Withheld : Task.IsRewardTask ? QuestTaskFace.Opened : QuestTaskFace.Done
        : QuestTaskComplete ? Task.IsRewardTask ? QuestTaskFace.Ready : QuestTaskFace.Claimable
        : !Task.IsRewardTask ? QuestTaskFace.Open : IsCollectedElsewhere ? QuestTaskFace.Opened : QuestTaskFace.Locked;

    public bool IsLocked => Face == QuestTaskFace.Locked;

    /// <summary>All that the square shows.</summary>
    public QuestTaskLook Look
    {
        get
        {
            var face = Face;
            return face switch
            {
                QuestTaskFace.Open => new(face, Sign, CompletedText, HasNumber ? TaskNumber : "", CompletedAmount, CompletedAmountSolo, IsSoloTask, IsCollectedElsewhere),
                QuestTaskFace.Claimable => new(face, RewardType, RewardAmount),
                QuestTaskFace.Done or QuestTaskFace.Withheld =>
                    new(face, (Portrait ?? PortraitInfo.Default).Icon, IsOwnDeed ? Text("GuildQuest.You") : "") { Ground = Portrait?.BGColor ?? Color.Clear },
                QuestTaskFace.Opened => new(face, QuestBoardAssetHolder.Instance.GetTaskIcon(GuildQuestController.GetChest(Task, BoardIndex)) ?? ChestIcon),
                _ => new(face, ChestIcon),
            };
        }
    }

    public string TaskNumber => Task.TaskDefinition.SquareNumber.ToString(CultureInfo.InvariantCulture);

    /// <summary>Nobody speaks of squares by their numbers on the first board.</summary>
    public bool HasNumber => controller.GuildQuest?.SeasonId != QuestBoardModel.TutorialSeasonId;

    public string TaskDescription => controller.GetTaskDescription(Task, BoardIndex);
    public Sprite? TaskIcon => Task.QuestDefinition?.QuestHook is { } hook && !Task.IsRewardTask ? QuestBoardAssetHolder.Instance.GetTaskIcon(hook) : null;

    /// <summary>The weapon or the kind of rotling that it is about, if there is one: squares that ask for different things look different.</summary>
    public Sprite? Sign => Enum.TryParse<RotlingType>(Row?.EnemyTag, out var rotling) ? SpriteDefinitions.Instance.Get($"Rotling{rotling}")
        : ClassSpriteDefinitions.Instance.Get(Row?.CardTag ?? "") ?? TaskIcon;

    /// <summary>Null for a task.</summary>
    public Sprite? ChestIcon => Task.IsRewardTask ? SpriteDefinitions.Instance.Get(GuildQuestController.GetChest(Task, BoardIndex)) : null;

    public string RewardAmount => Row?.RewardAmount.ToString(CultureInfo.InvariantCulture) ?? "";
    public Sprite? RewardType => Row?.RewardType is { } id ? SpriteDefinitions.Instance.GetSmallIcon(id) : null;
    public string RewardDescription => Task.IsRewardTask ? controller.GetRewardDescription(Task, BoardIndex) : "";
    /// <summary>The rare cards that a chest holds for sure.</summary>
    public string RewardItemsDescription => Task.IsRewardTask && Row is { } row ? controller.GetRewardGuaranteeDescription(Task.TaskDefinition.GachaId, row.GachaLevel) : "";

    public bool IsRewardTask => Task.IsRewardTask;
    public bool IsSoloTask => Task.IsSoloTask;
    public bool QuestTaskComplete => controller.IsCompleted(Task, BoardIndex);

    /// <summary>Also when there is nothing in it for the player.</summary>
    public bool QuestTaskClaimed => (QuestTaskComplete && controller.HasCollected(Task, BoardIndex)) || controller.IsNotAvailableForJoiningPlayer(Task, BoardIndex);

    /// <summary>The player had its reward this week in another guild, and this one still has it to do.</summary>
    public bool IsCollectedElsewhere => !QuestTaskComplete && controller.HasCollected(Task, BoardIndex);

    public float CompletedAmountSolo => controller.CompletedAmountSolo(Task, BoardIndex);
    public float CompletedAmountGroup => controller.CompletedAmountGroup(Task, BoardIndex);

    /// <summary>As much as counts: the guild's for a task of all, the player's own for a task of one.</summary>
    public float CompletedAmount => IsSoloTask ? CompletedAmountSolo : CompletedAmountGroup;

    public string CompletedText => controller.CompletedText(Task, BoardIndex);

    /// <summary>Who did most of it.</summary>
    public string CompletedByName => TextHelpers.Tell("GuildQuest.CompletedBy", IsOwnDeed, GetBestName());

    /// <summary>Whoever did most, or came second to the player.</summary>
    public Guid CompletedBestOrSecondPlayerId => controller.CompletionAmountBestOrSecondPlayerId(Task, BoardIndex);

    public string CompletedBestOrSecondName => CompletedBestOrSecondPlayerId is var rival && rival == Guid.Empty ? Text("QuestPopup.BestInGroup.None") : AskFor(_rival, rival).Name;

    public string CompletedTextBestOrSecond => controller.CompletedTextBestOrSecond(Task, BoardIndex);

    public string CompletedBestOrSecondTitle =>
        Text(CompletedBestOrSecondPlayerId == controller.CompletionAmountBestPlayerId(Task, BoardIndex) ? "GuildQuest.BestInGuild" : "GuildQuest.SecondBestInGuild");

    /// <summary>Who is in front, or who follows the player; empty as long as nobody else has begun.</summary>
    public string Rival => CompletedBestOrSecondPlayerId is var rival && (rival == Guid.Empty || rival == controller.Pipeline.PublicId)
        ? ""
        : Text("GuildQuest.Rival", CompletedBestOrSecondTitle, CompletedBestOrSecondName, CompletedTextBestOrSecond);

    /// <summary>Of whoever did most of a task that is done.</summary>
    public PortraitInfo? Portrait
    {
        get
        {
            if (Task.IsRewardTask || !QuestTaskComplete)
                return null;
            return AskFor(_best, controller.CompletionAmountBestPlayerId(Task, BoardIndex)).Portrait;
        }
    }

    private bool IsOwnDeed => controller.CompletionAmountBestPlayerId(Task, BoardIndex) == controller.Pipeline.PublicId;

    /// <summary>What this square is to a lesson. The first that could be it is chosen.</summary>
    public HighlightTarget TutorialHighlightTarget
    {
        get
        {
            if (!StoryManager.Instance.HasOngoingTutorial())
                return HighlightTarget.None;
            if (QuestTaskClaimed)
                return HighlightTarget.None;
            if (Task.IsRewardTask)
                questPopup.RewardTaskSelectedForTutorial ??= Task;
            else if (QuestTaskComplete)
                questPopup.CompletedTaskSelectedForTutorial ??= Task;
            else
                questPopup.IncompleteTaskSelectedForTutorial ??= Task;
            return Task == questPopup.CompletedTaskSelectedForTutorial ? HighlightTarget.CompleteGuildQuestTask
                : Task == questPopup.IncompleteTaskSelectedForTutorial ? HighlightTarget.InProgressGuildQuestTask
                : Task == questPopup.RewardTaskSelectedForTutorial ? HighlightTarget.InProgressGuildQuestRewardTask : HighlightTarget.None;
        }
    }

    /// <summary>Where nobody else has helped, the bar already says it.</summary>
    public bool HasHelpers => !IsSoloTask && CompletedAmountSolo < CompletedAmountGroup;

    public string YourContribution => Text("GuildQuest.YourContribution", controller.GetOwnAmount(Task, BoardIndex));

    /// <summary>A lesson tells what the chest waits for.</summary>
    public bool IsNeededByLesson => questPopup.RewardTaskSelectedForTutorial is { } chest && StoryManager.Instance.IsRigged(RiggedFeature.QuestBoardRewardTaskStepInProgress)
        && controller.GetTasksNeededForCompletion(chest).Contains(Task);

    /// <summary>Points compare guilds, and whoever is at his first board has other things to learn. That of the lessons gives none.</summary>
    public bool ShowsGuildScore => controller.GuildQuest is { } board && (board.TierLevel > 1 || BoardIndex > 0)
        && (Task.IsRewardTask ? board.ScoreAdditionPerRewardTaskComplete : board.ScoreAdditionPerTaskPercentComplete) > 0;

    public string GuildScoreDescription
    {
        get
        {
            if (controller.GuildQuest is not { } board)
                return "";
            var perPercent = board.ScoreAdditionPerTaskPercentComplete;
            return Task.IsRewardTask ? Text("GuildQuest.Score.RewardTask", board.ScoreAdditionPerRewardTaskComplete)
                : QuestTaskComplete ? Text("GuildQuest.Score.TaskComplete", perPercent * 100)
                : Text("GuildQuest.Score.TaskIncomplete", (int)(CompletedAmount * 100) * perPercent, perPercent * 100);
        }
    }

    private int BoardIndex => questPopup.BoardIndex;

    private QuestBoardTask_BoardSnapshot? Row => Task.TaskDefinition.Board.ElementAtOrDefault(BoardIndex);

    public string GetBestName() => AskFor(_best, controller.CompletionAmountBestPlayerId(Task, BoardIndex)).Name;

    private static string Text(string key, params object[] values) => Localization.Instance.GetText(key, values);

    private Contributor AskFor(Contributor contributor, Guid id)
    {
        // The player may have chosen another face since.
        if (id == contributor.Id && id != controller.Pipeline.PublicId)
            return contributor;
        contributor.Id = id;
        playerInfoController.GetPortrait(id, (portrait, info) =>
        {
            // By now somebody else may be in front.
            if (contributor.Id != id)
                return;
            var isSelf = info.PlayerId == controller.Pipeline.PublicId;
            // Nobody has a name yet in his first hour.
            contributor.Name = isSelf && StoryManager.Instance.HasOngoingFTUE() ? Text("FTUE.GuildBoard_101.PlayerName") : DiscoveryClientHelper.GetFilteredName(info, isSelf);
            contributor.Portrait = portrait;
        });
        return contributor;
    }

    private sealed class Contributor
    {
        public Guid Id { get; set; }
        public string Name { get; set; } = "";
        public PortraitInfo? Portrait { get; set; }
    }
}
