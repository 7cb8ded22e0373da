namespace Ashmere.StoryEngine;

/// <summary>A trader has something for new customers.</summary>
public sealed class ShopContextTutorial : ScriptedChapter
{
    public const string SectionTutorialPack = "SectionTutorialPack";

    /// <summary>So far below their usual place words leave free what the shop gives away every day.</summary>
    private const float BelowSupplies = 800;

    private const string Product = "TutorialForcedPurchase", Voucher = "TutorialCompletionToken";

    private bool _canGoToMap;

    public override bool IsEnabled(GameFeature feature) => feature switch
    {
        GameFeature.ExitGacha or GameFeature.MasterTopHudUI or GameFeature.MasterNavigationUI or GameFeature.NavigateToShop or GameFeature.BuildingFlatteningActive
            or GameFeature.AllowInspectorEnter or GameFeature.UnlockShop => true,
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

    protected override IEnumerator Script()
    {
        _canGoToMap = false;
        var accepted = Until(GameEvent.OnTutorialEndPopupAcceptClicked);
        PopupManager.Instance.Open<TutorialEndPopup>(PopupManager.OpenFlags.SortOnTop, null);
        yield return accepted;
        Record(FTUEAnalyticsSteps.ClaimTutorialReward);
        SayOnRadio("Tutorial.Shop.Intro");
        yield return Until(GameEvent.AdvanceSequence, StopTalking);
        PointAt(HighlightTarget.ShopTab);
        Record(FTUEAnalyticsSteps.ShopTutorialHint);
        yield return Until(GameEvent.EnterShop, StopPointing);
        PopupManager.Instance.Get<ShopPopup>(shop => shop.SetShopSectionToAutoScroll(ShopViewModel.ShopTabName, SectionTutorialPack));
        yield return PointAtSoon(HighlightTarget.ForcedShopTarget);
        if (!PopupManager.Instance.IsOpen<ShopGachaConfirmationPopup>())
            yield return Until(GameEvent.OnEnterShopProductDetails);
        Record(FTUEAnalyticsSteps.ShopTutorialGacha);
        yield return PointAtSoon(HighlightTarget.ForcedShopTargetDetailView);
        if (Player.GetItemAmount(Voucher) > 0)
            yield return Until(GameEvent.OnShopGachaConfirmationPopupPurchase);
        StopPointing();
        Record(FTUEAnalyticsSteps.ShopTutorialRewardReceived);
        Story.MarkCheckpoint(Checkpoint.ShopTutorialCompleted);
        yield return Until(GameEvent.RewardPopupClosed);
        SayOnRadio("Tutorial.Shop.StarterPurchased", below: BelowSupplies);
        yield return Until(GameEvent.AdvanceSequence, StopTalking);
        _canGoToMap = true;
        PointAt(HighlightTarget.MapTab);
        yield return Until((e, _) => e is GameEvent.OnMapButtonClicked or GameEvent.MapInteractive, StopPointing);
        Story.EndOfStory(true);
    }
}
