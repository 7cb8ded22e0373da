namespace Ashmere.States;

using Korvane.Sdk.Core;

/// <summary>Hands out on the map what the player has bought, earned or reached.</summary>
public sealed class MapRewards
{
    private GlobalState _session = null!;
    private FrameRoutine? _celebration;

    /// <summary>False while the map still has news to tell; purchases wait for it.</summary>
    public bool CanShowIAPPopUps { get; set; }

    public bool HasPendingToShowIAP { get; private set; }

    private PlayerModel Player => _session.Player!;

    private CommandPipeline Pipeline => _session.Pipeline;

    /// <summary>From now on, until <see cref="End"/>.</summary>
    public void Begin(GlobalState session)
    {
        _session = session;
        Pipeline.OnCommandExecuted += OnCommandExecuted;
        PopupManager.Instance.PopupClosed += OnPopupClosed;
    }

    public void End()
    {
        Pipeline.OnCommandExecuted -= OnCommandExecuted;
        PopupManager.Instance.PopupClosed -= OnPopupClosed;
        _celebration?.Stop();
    }

    /// <summary>Shows what was bought while something else was to be seen.</summary>
    public void ShowPendingIAP()
    {
        HasPendingToShowIAP = false;
        PopupManager.Instance.Close<IAPPopup>();
        ShowRewards(isIAP: true);
    }

    /// <summary>Shows the player's new level, or the gifts of one that he never got, unless something else has to be seen first.</summary>
    public void CelebrateLevelUp()
    {
        // Whoever was on his way for long hears at home what his levels have opened there, once the first lessons are over.
        if (!PlayerLevelUpPopup.CanShowPlayerLevelUpCelebration() || !(Player.HasPendingLevelUps(Ged.Instance) || ClaimLeftoverGifts()
            || (!StoryManager.Instance.HasOngoingTutorial() && PlayerLevelUpPopup.PlayerLevelUpViewModel.IsNewsInTown(Player))))
            return;
        var way = FindWayBack();
        PopupManager.Instance.Open<PlayerLevelUpPopup>(popup => popup.Initialize(
            Player, _session.PlayerInfoController, Pipeline, way == null ? null : () => _celebration = FrameRoutineRunner.Instance.StartRoutine(GoBack(way))));
        DeviceHelpers.EnableGuildSuggestion();
    }

    /// <summary>
    /// Many a level is reached among cards or quests, and there is more to do there. Null where a lesson leads on, but none
    /// takes the player away from a board whose rewards wait.
    /// </summary>
    private static string? FindWayBack() => StateManager.Instance.CurrentState switch
    {
        QuestViewState when MapHUD.IsOpen(GameFeature.NavigateToEvents) => "quests",
        _ when StoryManager.Instance.HasOngoingTutorial() => null,
        InventoryViewState => "inventory",
        ShopState => "shop",
        QuestsAndBattlePassViewState => "questsandbattlepass",
        _ => null,
    };

    /// <summary>From the map, to which each celebration leads.</summary>
    private IEnumerator GoBack(string way)
    {
        yield return null;
        // Whoever hears there of something that waits stays for it.
        if (new UnclaimedRewards(Pipeline, Player).HasLatecomers || (way != "quests" && StoryManager.Instance.HasOngoingTutorial()))
            yield break;
        StateManager.Instance.ApplyStateTransition(way);
    }

    private bool ClaimLeftoverGifts()
    {
        var before = Player.AwardedRewards.Count;
        PlayerModelClientHelpers.ClaimLevelUpRewards(Player, Pipeline);
        return Player.AwardedRewards.Count > before;
    }

    private void OnPopupClosed(PopupBase popup)
    {
        if (popup is RewardPopup or ItemDetailsPopup)
            _celebration = FrameRoutineRunner.Instance.StartRoutine(CelebrateSoon());
    }

    /// <summary>Whoever opened the reward may close the page below it, and all that lies above would go with it.</summary>
    private IEnumerator CelebrateSoon()
    {
        yield return null;
        CelebrateLevelUp();
    }

    private void OnCommandExecuted(IModelCommand command)
    {
        if (command is ShopTransactionCommand)
            ShowRewards(isIAP: false);
        if (command is not ConsumeAshmerePurchaseCommand)
            return;
        HasPendingToShowIAP = true;
        if (CanShowIAPPopUps)
            ShowPendingIAP();
    }

    /// <summary>Inside the open shop, or over whatever else there is.</summary>
    private void ShowRewards(bool isIAP)
    {
        if (isIAP && Player.UncollectedIAPs.Count == 0)
            return;
        if (PopupManager.Instance.IsOpen<ShopPopup>())
        {
            ShopHelpers.ShopProductController.RewardsPending = true;
            // Something else may wait for the map.
            var bought = Player.AwardedRewards.FindAll(UnclaimedRewards.IsBought) is [var only] ? only : null;
            PopupManager.Instance.GetFromCache<ShopPopup>()!.ShowRewards(isIAP
                ? new IAPRewardsProvider(Pipeline, Player, _session.PlayerInfoController)
                : new AwardedRewardsProvider(Pipeline, Player, _session.PlayerInfoController, bought));
            return;
        }

        PopupManager.Instance.Open<RewardPopup>(popup => popup.Initialize(
            Pipeline, Player, null, isIAP ? RewardPopupType.IAP : RewardPopupType.Basic, collectAllRewards: false, UnclaimedRewards.IsBought));
    }
}
