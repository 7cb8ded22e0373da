using System.Collections;
using Ashmere.Model;
using Ashmere.Model.Content;

namespace Ashmere.StoryEngine;

/// <summary>A trader has something for new customers.</summary>
public sealed class ShopContextTutorial : ScriptedChapter
{
    public const string SectionTutorialPack = "SectionTutorialPack";

    private const string Product = "TutorialForcedPurchase";

    private bool _canGoToMap;

    public override bool IsEnabled(GameFeature feature) => feature switch
    {
        GameFeature.ExitGacha or GameFeature.MasterTopHudUI or GameFeature.MasterNavigationUI or GameFeature.NavigateToShop or GameFeature.BuildingFlatteningActive
            or GameFeature.AllowInspectorEnter or GameFeature.UnlockShop => true,
        GameFeature.NavigateToMap => _canGoToMap,
        _ => false,
    };

    public override object? GetRigParameter(RiggedFeature feature) => feature switch
    {
        RiggedFeature.DisableItemDetailsForRewards => false,
        RiggedFeature.ShopTutorialHighlight or RiggedFeature.AllowTravelOnlyToShopProduct => Product,
        _ => null,
    };

    protected override IEnumerator Script()
    {
        _canGoToMap = false;
        Record(FTUEAnalyticsSteps.ClaimTutorialReward);
        SayOnRadio("Tutorial.Shop.Intro");
        yield return Until(GameEvent.AdvanceSequence, StopTalking);
        PointAt(HighlightTarget.ShopTab);
        Record(FTUEAnalyticsSteps.ShopTutorialHint);
        yield return Until(GameEvent.EnterShop, StopPointing);
        yield return Until(GameEvent.OnShopProductHighlightSet);
        PointAt(HighlightTarget.ForcedShopTarget);
        yield return Until(GameEvent.OnEnterShopProductDetails, StopPointing);
        Record(FTUEAnalyticsSteps.ShopTutorialGacha);
        PointAt(HighlightTarget.ForcedShopTargetDetailView);
        yield return Until(GameEvent.OnShopGachaConfirmationPopupPurchase, StopPointing);
        Record(FTUEAnalyticsSteps.ShopTutorialRewardReceived);
        Story.MarkCheckpoint(Checkpoint.ShopTutorialCompleted);
        SayOnRadio("Tutorial.Shop.StarterPurchased");
        yield return Until(GameEvent.AdvanceSequence, StopTalking);
        _canGoToMap = true;
        yield return Until(GameEvent.RewardPopupClosed);
        PointAt(HighlightTarget.MapTab);
        yield return Until(GameEvent.OnMapButtonClicked, StopPointing);
        Story.EndOfStory(true);
    }
}
