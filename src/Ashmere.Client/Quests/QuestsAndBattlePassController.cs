namespace Ashmere.Client.Services;

using Korvane.Sdk.Core;
using Korvane.Sdk.Iap;

/// <summary>Keeps the player's timed quests and passes going: new ones come when the clock says so, also while their screen is open.</summary>
public sealed partial class QuestsAndBattlePassController
{
    private const long DayMs = 24 * 60 * 60 * 1000;

    private IPurchaseManager? _purchaseManager;
    private List<QuestsConfig> _configs = [];
    private FrameRoutine? _questsRefresh, _battlePassRefresh;
    private bool _isAtWork, _arePassesKnown;

    public CommandPipeline Pipeline { get; set; } = null!;
    public PlayerModel Player { get; set; } = null!;

    /// <summary>Holds the published passes.</summary>
    public IContentManager Content { get; set; } = null!;

    /// <summary>In the order of the content: whoever starts in the evening gets that evening's quests first.</summary>
    public IEnumerable<QuestsCategoryData> Categories =>
        (Player?.QuestsModel?.QuestsCategoryToQuestsProgressMap ?? []).OrderBy(category => _configs.FindIndex(config => config.Category == category.Key))
            .Select(category => category.Value);

    public IEnumerable<BattlePassProgressModel> BattlePasses => (Player?.BattlePassModel?.BattlePassProgressItemIdToBattlePassProgressMap ?? []).Values;

    public static bool AllQuestsCompletedInCategory(QuestsCategoryData category) => category.QuestsProgress.TrueForAll(quest => quest.Claimed);

    public void Initialize(PlayerModel player, CommandPipeline pipeline, IPurchaseManager purchaseManager)
    {
        (Player, Pipeline, Content, _purchaseManager, _arePassesKnown) = (player, pipeline, pipeline.ContentManager!, purchaseManager, false);
        _isAtWork = true;
        pipeline.OnCommandExecuted += OnCommandExecuted;
        pipeline.LoadContent<QuestsContent[]>("QuestsContent", contents =>
        {
            _configs = [.. contents.SelectMany(content => content.Content ?? [])];
            RefreshQuests();
        });
        pipeline.LoadContent<BattlePassConfig[]>("BattlePassConfig", _ =>
        {
            _arePassesKnown = true;
            RefreshBattlePass();
        });
    }

    public void Uninitialize()
    {
        _isAtWork = false;
        _questsRefresh?.Stop();
        _battlePassRefresh?.Stop();
        _questsRefresh = _battlePassRefresh = null;
        Pipeline?.OnCommandExecuted -= OnCommandExecuted;
    }

    public bool HasQuestsData() => Categories.Any();

    public bool HasBattlePassData() => BattlePasses.Any();

    public bool HaveQuestsOrBattlePassContentToShow() =>
        (GameFeatureManager.Instance.IsEnabled(GameFeature.Quests, tutorialOverrides: true)
            || GameFeatureManager.Instance.IsEnabled(GameFeature.BattlePass, tutorialOverrides: true))
        && (HasQuestsData() || HasBattlePassData());

    /// <summary>What the first quest asks for that isn't done yet; empty without any.</summary>
    public string DescribeNextQuest() =>
        GameFeatureManager.Instance.IsEnabled(GameFeature.Quests, tutorialOverrides: true)
        && Categories.SelectMany(category => category.QuestsProgress).FirstOrDefault(quest => !quest.IsCompleted()) is { } open
        && Ged.Instance.Find<Quests>(open.QuestId) is { } quest
            ? QuestDescriptionHelper.GetLocalizedDescription(quest, open.Target, Localization.Instance) : "";

    /// <summary>How many rewards wait. Those of passes count as soon as it is known what they bring.</summary>
    public int NotificationCount() =>
        Categories.Sum(category => category.QuestsProgress.Count(quest => quest.IsCompleted() && !quest.Claimed)) + (_arePassesKnown ? BattlePasses.Sum(CountRewards) : 0);

    /// <summary>Null while the pass isn't for sale: one that costs money needs a store, which not every device has.</summary>
    public string? GetPrice(BattlePassProgressModel pass) =>
        _purchaseManager != null && ShopHelpers.GetShopProductById(BattlePassHelpers.GetPremiumPassShopProductIdFromContentId(pass.Id, Content)) is { } item
            ? ShopUtil.GetPrice(item.ShopProduct, _purchaseManager)
            : null;

    /// <summary>Shows what the pass brings, and asks.</summary>
    public void BuyBattlePassButtonClicked(string shopProductId, Ged ged)
    {
        var product = ged.Find<ShopProduct>(shopProductId)
            ?? throw new InvalidOperationException($"Shop product with ID: {shopProductId} is not configured!");
        ShopHelpers.ShopProductController.HandlePurchase(product);
    }

    /// <summary>A lesson may hide what is open, but new quests and passes come all the same.</summary>
    private static bool IsOpen(GameFeature feature) => GameFeatureManager.Instance.IsEnabled(feature, tutorialOverrides: false);

    /// <summary>Quests and passes once opened at a lower level. Whoever has some keeps the way to them.</summary>
    private static void KeepOpen(GameFeature feature, bool hasBegun, string checkpoint)
    {
        if (hasBegun && !IsOpen(feature))
            StoryManager.Instance.MarkCheckpoint(checkpoint);
    }

    private int CountRewards(BattlePassProgressModel pass)
    {
        if (BattlePassHelpers.GetRelevantConfigFromContentId(pass.Id, Content) is not { } config)
            return 0;
        var progress = Player.GetItemAmount(config.ProgressItemId);
        return pass.BattlePassProgress.Count(milestone => BattlePassHelpers.GetRequiredNumberOfProgressItemsForMilestone(config, milestone.Id) <= progress
            && (!milestone.FreePassMilestoneClaimed || (pass.UnlockedPremiumPass && !milestone.PremiumPassMilestoneClaimed)));
    }

    private void OnCommandExecuted(IModelCommand command)
    {
        switch (command)
        {
            // A new level may open quests and passes.
            case ClaimLevelUpCommand:
                RefreshQuests();
                RefreshBattlePass();
                break;
            case OnCompleteBattlePassPurchaseCommand:
                break;
            // A pass may come out of any chest, or from support.
            default:
                UnlockPremiumPasses();
                break;
        }
    }

    private void RefreshQuests()
    {
        // Content may come after the session's end.
        if (!_isAtWork)
            return;
        KeepOpen(GameFeature.Quests, HasQuestsData(), Checkpoint.QuestsBegun);
        if (IsOpen(GameFeature.Quests))
            Pipeline.ExecuteCommand(new InitQuestsCommand(Player));
        Restart(ref _questsRefresh, RefreshAt(FindNextQuests(), RefreshQuests));
    }

    private void RefreshBattlePass()
    {
        if (!_isAtWork)
            return;
        KeepOpen(GameFeature.BattlePass, HasBattlePassData(), Checkpoint.BattlePassBegun);
        if (IsOpen(GameFeature.BattlePass))
            Pipeline.ExecuteCommand(new InitBattlePassCommand(Player));
        UnlockPremiumPasses();
        if (HasBattlePassData())
            Restart(ref _battlePassRefresh, RefreshAt(BattlePasses.Min(pass => pass.ExpiryTime) + 1, RefreshBattlePass));
    }

    private void UnlockPremiumPasses()
    {
        if (!_arePassesKnown)
            return;
        foreach (var pass in BattlePasses)
        {
            if (!pass.UnlockedPremiumPass && BattlePassHelpers.GetRelevantConfigFromContentId(pass.Id, Content) is { PremiumPassUnlockItem: { } item } config
                && Player.GetItemAmount(item) > 0 && IsOpen(GameFeature.BattlePass))
                Pipeline.ExecuteCommand(new OnCompleteBattlePassPurchaseCommand(Player, item, config.ProgressItemId!));
        }
    }

    private static void Restart(ref FrameRoutine? running, IEnumerator routine)
    {
        running?.Stop();
        running = FrameRoutineRunner.Instance.StartRoutine(routine);
    }

    /// <summary>Looks at the clock instead of waiting: a device that slept has lost no time, and a clock may be set back.</summary>
    private IEnumerator RefreshAt(long time, Action refresh)
    {
        // Also what is over already waits: a pass stays after its end while passes are shut.
        long last;
        do
        {
            last = Pipeline.Time;
            yield return Wait.Seconds(1);
        }
        while (Pipeline.Time > last - GeneralExpirationController.LeapMs && Pipeline.Time < time);
        refresh();
    }

    /// <summary>When the first quests end, or others begin.</summary>
    private long FindNextQuests()
    {
        long now = Pipeline.Time, midnight = now - now % DayMs;
        var ends = Categories.Where(category => category.ExpiryTime >= now).Select(category => category.ExpiryTime + 1);
        var starts = _configs.Select(config => midnight + config.StartTime).Select(start => start > now ? start : start + DayMs);
        return ends.Concat(starts).Append(midnight + DayMs).Min();
    }
}
