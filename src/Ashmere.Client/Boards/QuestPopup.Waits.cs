namespace Ashmere.UX.Popup;

using System.Globalization;
using Ashmere.Model.Analytics;
using Korvane.Sdk.Core;

/// <summary>Tells telemetry when the player has to wait for the backend: after 2 seconds, after 4, after 8 and so on.</summary>
public sealed partial class QuestPopup
{
    private const int FirstReport = 2;

    /// <summary>The first task that was claimed since the page opened; nobody measures the others.</summary>
    private int? _measuredTask;

    private long _claimTime, _rewardTime;
    private FrameRoutine? _waitForReward;

    private static bool MeasuresWaits => GameFeatureManager.Instance.IsEnabled(GameFeature.QuestBoardDelayAnalytics, tutorialOverrides: true);

    private void ResetWaits()
    {
        _waitForReward?.Stop();
        (_measuredTask, _rewardTime) = (null, 0);
    }

    /// <summary>Follows the board on its way, once a second.</summary>
    private IEnumerator WatchLoading()
    {
        int seconds = 0, next = FirstReport;
        for (var wasLoaded = _controller.IsLoaded; !wasLoaded;)
        {
            yield return Wait.Seconds(1);
            wasLoaded = _controller.IsLoaded;
            if (++seconds < next || !MeasuresWaits)
                continue;
            next *= 2;
            var delay = ToSeconds(_controller.QuestBoardLoadTimeMs);
            s_log.Warn(() => $"WARN: Quest Board model loading delayed ({delay} seconds)");
            Report("quest_board_load_wait", delay, "boardloaded", wasLoaded);
        }
    }

    private void MeasureClaim(IModelCommand command)
    {
        if (!MeasuresWaits)
            return;
        int? claimed = command switch
        {
            ClaimQuestBoardTaskCommand claim => claim.TaskId,
            ClaimQuestBoardTaskBatchCommand { TaskDatas: [var first, ..] } => first.TaskId,
            _ => null,
        };
        if (_measuredTask == null && claimed != null)
        {
            (_measuredTask, _claimTime) = (claimed, _controller.Pipeline.Time);
            _waitForReward = StartRoutine(WatchReward());
        }

        if (command is GiveQuestBoardTaskRewardCommand reward && reward.TaskId == _measuredTask
            || command is GiveQuestBoardTaskRewardBatchCommand batch && batch.TaskRewardRewardData.Exists(entry => entry.TaskData.TaskId == _measuredTask))
            _rewardTime = _controller.Pipeline.Time;
    }

    private IEnumerator WatchReward()
    {
        int seconds = 0, next = FirstReport;
        var completed = false;
        while (!completed)
        {
            yield return Wait.Seconds(1);
            completed = _rewardTime != 0;
            if (++seconds < next)
                continue;
            next *= 2;
            string delay = ToSeconds((completed ? _rewardTime : _controller.Pipeline.Time) - _claimTime), received = completed ? "YES" : "NO";
            s_log.Warn(() => $"WARN: Quest Board task {_measuredTask} collect delayed by {delay} seconds. Reward received: {received}");
            Report("quest_board_collect_wait", delay, "completed", completed);
        }
    }

    private static string ToSeconds(long milliseconds) => (milliseconds / 1000.0).ToString(CultureInfo.InvariantCulture);

    private void Report(string name, string delay, string flag, bool value) =>
        _controller.Pipeline.ExecuteCommand(new UniversalAnalyticsCommand(name, new() { ["delayseconds"] = delay, [flag] = value ? "true" : "false" }));
}
