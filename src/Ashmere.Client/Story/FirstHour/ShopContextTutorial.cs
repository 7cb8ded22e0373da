namespace Ashmere.StoryEngine;

/// <summary>A trader has something for new customers.</summary>
public sealed class ShopContextTutorial : ScriptedChapter
{
    public const string SectionTutorialPack = "SectionTutorialPack";

    /// <summary>So far below their usual place words leave free what the shop gives away every day.</summary>
    private const float BelowSupplies = 800;

    private const string Product = "TutorialForcedPurchase", Voucher = "TutorialCompletionToken";

    private bool _canGoToMap;

    /// <summary>The voucher is spent, however quick that was.</summary>
    private static bool HasPack => Player.GetItemAmount(Voucher) == 0;

    public override bool IsEnabled(GameFeature feature) => feature switch
    {
        GameFeature.ExitGacha or GameFeature.MasterTopHudUI or GameFeature.MasterNavigationUI or GameFeature.NavigateToShop or GameFeature.BuildingFlatteningActive
            or GameFeature.AllowInspectorEnter or GameFeature.UnlockShop or GameFeature.CloseAbilityMenu => true,
        GameFeature.NavigateToMap => _canGoToMap,
        // The map stays as it is, with all that lies on it. The story's lamps need no feature.
        _ => feature is GameFeature.None or GameFeature.MapUpdates or GameFeature.MapMovement or GameFeature.AllowPinch or GameFeature.AllowPan
            or GameFeature.EncounterMissionVisible
            or GameFeature.RescueeMissionVisible or GameFeature.StashVisible or GameFeature.InfestationVisible && IsUnlocked(feature),
    };

    public override object? GetRigParameter(RiggedFeature feature) => feature switch
    {
        RiggedFeature.DisableItemDetailsForRewards => false,
        // Once that is his, nothing else on the shelves has to wait.
        RiggedFeature.ShopTutorialHighlight or RiggedFeature.AllowTravelOnlyToShopProduct when !_canGoToMap => Product,
        _ => null,
    };

    /// <summary>The only thing that the player may buy stays in sight, wherever he comes from.</summary>
    public static void ShowPack() =>
        PopupManager.Instance.Get<ShopPopup>(shop => shop.SetShopSectionToAutoScroll(ShopViewModel.ShopTabName, SectionTutorialPack));

    public override void Event(GameEvent e, object? parameters)
    {
        if (e == GameEvent.EnterShop && !_canGoToMap)
            ShowPack();
    }

    protected override IEnumerator Script()
    {
        _canGoToMap = false;
        // The shop may open at the same moment, and clears it away.
        PopupManager.Instance.Open<TutorialEndPopup>(PopupManager.OpenFlags.SortOnTop, null);
        yield return Until(GameEvent.OnTutorialEndPopupAcceptClicked, isSo: () => !PopupManager.Instance.IsOpen<TutorialEndPopup>());
        Record(FTUEAnalyticsSteps.ClaimTutorialReward);
        SayOnRadio("Tutorial.Shop.Intro");
        yield return Until(GameEvent.AdvanceSequence, StopTalking);
        PointAt(FindWayToPack);
        Record(FTUEAnalyticsSteps.ShopTutorialHint);
        yield return Until(GameEvent.OnEnterShopProductDetails, isSo: () => HasPack || PopupManager.Instance.IsOpen<ShopGachaConfirmationPopup>());
        Record(FTUEAnalyticsSteps.ShopTutorialGacha);
        yield return Until(GameEvent.OnShopGachaConfirmationPopupPurchase, isSo: () => HasPack);
        StopPointing();
        Record(FTUEAnalyticsSteps.ShopTutorialRewardReceived);
        Story.MarkCheckpoint(Checkpoint.ShopTutorialCompleted);
        while (PopupManager.Instance.IsOpen<RewardPopup>())
            yield return null;
        SayOnRadio("Tutorial.Shop.StarterPurchased", below: BelowSupplies);
        yield return Until(GameEvent.AdvanceSequence, StopTalking);
        _canGoToMap = true;
        yield return UntilMapIsInteractive();
        Story.EndOfStory(true);
        // The next lesson listens for it.
        Story.Event(GameEvent.MapInteractive, Story.MapController);
    }

    private static ITrackable? FindWayToPack() => Story.FindTrackable(HighlightTarget.ForcedShopTargetDetailView)
        ?? Story.FindTrackable(HighlightTarget.ForcedShopTarget) ?? Story.FindTrackable(HighlightTarget.ShopTab);
}
