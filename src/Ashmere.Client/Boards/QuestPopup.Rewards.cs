namespace Ashmere.UX.Popup;

using Ashmere.GuildQuest;
using Korvane.Sdk.Core;
using Korvane.Sdk.Logging;

/// <summary>Shows what the board pays. The backend pays, so it may take a moment.</summary>
public sealed partial class QuestPopup
{
    /// <summary>In seconds. After that the reward waits on the map until it has come.</summary>
    private const double Patience = 8;

    private static readonly ILog s_log = LogManager.GetLogger<GuildQuestController>();

    private readonly CoordinateTransformations _coordinates = new();

    /// <summary>Of a kind that the player never had: its counter comes with it.</summary>
    private readonly List<(string Type, int Amount, Vector2 From)> _pendingRewards = [];

    /// <summary>In seconds: what else is claimed with a chest flies first.</summary>
    public float CollectMultipleDelay { get; set; } = 1.3f;

    /// <summary>The player has left the board before the chest that he claimed came: the map tells him of it.</summary>
    public bool IsChestForMap => State == PopupState.Closed;

    /// <summary>The middle of a square, as shares of the screen.</summary>
    public Vector2 GetTaskViewPosition(int index) =>
        _coordinates.GetViewportPoint(TaskContainer.Transform.Children[index + 1].Owner.Rect(), Owner.GetBelow<Canvas>()!, 0.5f, 0.5f);

    public void RewardGuildBoardTask(string rewardType, int amount, Vector2 viewPortPoint)
    {
        var reward = new CustomRewardProvider(GachaSource.ClaimQuestBoardTask, _controller.Pipeline.Time);
        reward.AddRewardItem(rewardType, amount, 1);
        PopupManager.Instance.OpenHud<StashPopup>(popup => popup.Initialize(
            _controller.Pipeline, _controller.Player, _playerInfoController, viewPortPoint, [], interactive: false, reward));
        StoryManager.Instance.Event(GameEvent.GuildBoardTaskClaimed, null);
    }

    public void AddOnGiveQuestBoardTaskCommandPendingReward(QuestBoardTask_BoardSnapshot boardSnapshot, Vector2 viewPortPoint)
    {
        if (!string.IsNullOrEmpty(boardSnapshot.RewardType))
            _pendingRewards.Add((boardSnapshot.RewardType, boardSnapshot.RewardAmount, viewPortPoint));
    }

    /// <summary>Opens the chest that was claimed as soon as it has come.</summary>
    /// <param name="delay">In seconds.</param>
    /// <param name="onRewardPopupClosed">Also if it never comes.</param>
    public void WaitForRewardAndOpenPopup(float delay, Action? onRewardPopupClosed) =>
        FrameRoutineRunner.Instance.StartRoutine(CoWaitForReward(delay, onRewardPopupClosed));

    private IEnumerator CoWaitForReward(float delay, Action? onClosed)
    {
        yield return Wait.Seconds(delay);
        if (IsChestForMap)
        {
            onClosed?.Invoke();
            yield break;
        }

        PopupManager.Instance.OpenHud<TransitionHUD>(null);
        var end = World.Clock.RealTime + Patience;
        // Who was shown out of the guild gets nothing more from its board.
        while (_controller.Player.AwardedRewards.Count == 0 && World.Clock.RealTime < end && _controller.Player.GuildId != Guid.Empty && !IsChestForMap)
            yield return Wait.Seconds(0.1f);
        PopupManager.Instance.CloseHud<TransitionHUD>(null);
        if (_controller.Player.AwardedRewards.Count == 0)
        {
            onClosed?.Invoke();
            yield break;
        }

        // Its screen may have to be made first.
        PopupManager.Instance.Get<RewardPopup>(_ =>
        {
            if (IsChestForMap)
                onClosed?.Invoke();
            else
                PopupManager.Instance.Open<RewardPopup>(PopupManager.OpenFlags.SortOnTop, popup => OpenChest(popup, onClosed));
        });
    }

    private void OpenChest(RewardPopup popup, Action? onClosed)
    {
        TaskContainer.Active = false;
        popup.Initialize(_controller.Pipeline, _controller.Player, onClosed, RewardPopupType.Basic, collectAllRewards: false);
        // The player has just tapped it on the board.
        popup.OpenOnArrival();
    }

    private void OnCommandExecuted(IModelCommand command)
    {
        MeasureClaim(command);
        if (command is not (GiveQuestBoardTaskRewardCommand or GiveQuestBoardTaskRewardBatchCommand))
            return;
        _pendingRewards.ForEach(reward => RewardGuildBoardTask(reward.Type, reward.Amount, reward.From));
        _pendingRewards.Clear();
    }
}
