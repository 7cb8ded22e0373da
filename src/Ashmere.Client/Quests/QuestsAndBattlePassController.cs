using System.Collections;
using Ashmere.Model;
using Ashmere.Model.Content;
using Korvane.Engine;
using Korvane.Sdk.Core;
using Korvane.Sdk.ModelFramework;

namespace Ashmere.Client.Services;

/// <summary>Keeps the player's timed quests going: new ones come when the clock says so, also while their screen is open.</summary>
public sealed class QuestsAndBattlePassController
{
    private const long c_dayMs = 24 * 60 * 60 * 1000;

    private List<QuestsConfig> _configs = [];
    private FrameRoutine? _refresh;

    public CommandPipeline Pipeline { get; set; } = null!;
    public PlayerModel Player { get; set; } = null!;

    /// <summary>In the order of the content: whoever starts in the evening gets that evening's quests first.</summary>
    public IEnumerable<QuestsCategoryData> Categories =>
        (Player?.QuestsModel?.QuestsCategoryToQuestsProgressMap ?? []).OrderBy(category => _configs.FindIndex(config => config.Category == category.Key)).Select(category => category.Value);

    private static bool IsOpen => GameFeatureManager.Instance.IsEnabled(GameFeature.Quests, tutorialOverrides: true);

    public static bool AllQuestsCompletedInCategory(QuestsCategoryData category) => category.QuestsProgress.TrueForAll(quest => quest.Claimed);

    public void Initialize(PlayerModel player, CommandPipeline pipeline)
    {
        (Player, Pipeline) = (player, pipeline);
        pipeline.OnCommandExecuted += OnCommandExecuted;
        pipeline.LoadContent<QuestsContent[]>("QuestsContent", contents =>
        {
            _configs = [.. contents.SelectMany(content => content.Content ?? [])];
            RefreshQuests();
        });
    }

    public void Uninitialize()
    {
        _refresh?.Stop();
        _refresh = null;
        Pipeline?.OnCommandExecuted -= OnCommandExecuted;
    }

    public bool HasQuestsData() => Categories.Any();

    public bool HaveQuestsOrBattlePassContentToShow() => IsOpen && HasQuestsData();

    /// <summary>How many rewards wait.</summary>
    public int NotificationCount() => Categories.Sum(category => category.QuestsProgress.Count(quest => quest.IsCompleted() && !quest.Claimed));

    private void OnCommandExecuted(IModelCommand command)
    {
        // A new level may open quests.
        if (command is ClaimLevelUpCommand)
            RefreshQuests();
    }

    private void RefreshQuests()
    {
        if (IsOpen)
            Pipeline.ExecuteCommand(new InitQuestsCommand(Player));
        _refresh?.Stop();
        _refresh = FrameRoutineRunner.Instance.StartRoutine(RefreshAt(FindNextChange()));
    }

    /// <summary>Looks at the clock instead of waiting: a device that slept has lost no time.</summary>
    private IEnumerator RefreshAt(long time)
    {
        while (Pipeline.Time < time)
            yield return Wait.Seconds(1);
        _refresh = null;
        RefreshQuests();
    }

    /// <summary>When the first quests end, or others begin.</summary>
    private long FindNextChange()
    {
        long now = Pipeline.Time, midnight = now - now % c_dayMs;
        IEnumerable<long> ends = Categories.Where(category => category.ExpiryTime >= now).Select(category => category.ExpiryTime + 1);
        IEnumerable<long> starts = _configs.Select(config => midnight + config.StartTime).Select(start => start > now ? start : start + c_dayMs);
        return ends.Concat(starts).Append(midnight + c_dayMs).Min();
    }
}
