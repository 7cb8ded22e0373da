namespace Ashmere.UX.ViewModel;

/// <summary>A step of a pass: what it takes, and the rewards on both sides.</summary>
public sealed class BattlePassMilestoneViewModel : ViewModelBase
{
    private const int FreeRewardsCapacity = 1, PremiumRewardsCapacity = 3;

    private readonly QuestsAndBattlePassReferences _sharedReferences;
    private readonly BattlePassCategoryViewModel _category;

    public BattlePassMilestoneViewModel(QuestsAndBattlePassReferences sharedReferences, BattlePassCategoryViewModel category, BattlePassMilestoneModel milestone)
    {
        (_sharedReferences, _category, Model) = (sharedReferences, category, milestone);
        TokenTarget = BattlePassHelpers.GetRequiredNumberOfProgressItemsForMilestone(category.Config, milestone.Id);
        FreeRewards = Preview(milestone.FreePassMilestoneId, milestone.FreePassRewards, FreeRewardsCapacity);
        PremiumRewards = Preview(milestone.PremiumPassMilestoneId, milestone.PremiumPassRewards, PremiumRewardsCapacity);
    }

    public BattlePassMilestoneModel Model { get; }
    public QuestsAndBattlePassRewardsViewModel FreeRewards { get; }
    public QuestsAndBattlePassRewardsViewModel PremiumRewards { get; }
    public int TokenTarget { get; }
    public int TokenCount => _category.TokenCount;

    /// <summary>-1 where there is no other milestone; so with the next one.</summary>
    public int PreviousTokenTarget { get; internal set; } = -1;

    public int NextTokenTarget { get; internal set; } = -1;

    /// <summary>How much of its own part of the way is done. That begins and ends in the middle between two milestones.</summary>
    public float TokenCompletion
    {
        get
        {
            if (HasReachedTarget)
                return NextTokenTarget < 0 ? 0.5f : 0.5f + Half(TokenCount - TokenTarget, (NextTokenTarget - TokenTarget) * 0.5f);
            var start = PreviousTokenTarget < 0 ? 0 : (PreviousTokenTarget + TokenTarget) * 0.5f;
            return Half(TokenCount - start, TokenTarget - start);
        }
    }

    public bool HasReachedTarget => TokenCount >= TokenTarget;
    public bool AreFreeRewardsClaimed => Model.FreePassMilestoneClaimed;
    public bool ArePremiumRewardsClaimed => Model.PremiumPassMilestoneClaimed;
    public bool ArePremiumRewardsUnlocked => _category.IsPremiumPassUnlocked;
    public bool ArePremiumRewardsShown => _category.ShowsPremiumPass;
    public bool CanClaimFree => HasReachedTarget && !AreFreeRewardsClaimed;
    public bool CanClaimPremium => HasReachedTarget && !ArePremiumRewardsClaimed && ArePremiumRewardsUnlocked;
    public bool CanClaim => CanClaimFree || CanClaimPremium;
    public bool IsClaimed => AreFreeRewardsClaimed && ArePremiumRewardsClaimed;

    /// <summary>Only the pass is missing for its second reward.</summary>
    public bool CanUnlockRest => HasReachedTarget && AreFreeRewardsClaimed && !ArePremiumRewardsClaimed && !ArePremiumRewardsUnlocked;

    public string LocalizedClaimButtonText => _category.LocalizedClaimButtonText;
    public string MissingTokens => Localization.Instance.GetText("QuestsAndBattlePassPopup.NextLantern", TokenTarget - TokenCount);

    public void OnClaimClicked()
    {
        List<string> ids = [];
        if (CanClaimFree)
            ids.Add(Model.FreePassMilestoneId!);
        if (CanClaimPremium)
            ids.Add(Model.PremiumPassMilestoneId!);
        if (ids.Count == 0)
            return;
        _sharedReferences.Claim(new ClaimBattlePassRewardCommand(_sharedReferences.Player, _category.Config!.ProgressItemId!, ids), onClose: null);
    }

    public void BuyPass() => _category.Buy();

    private static float Half(float done, float span) => 0.5f * Math.Clamp(done / MathF.Max(1, span), 0, 1);

    /// <summary>By the reward that the pass has brought, as designers may have changed the road since.</summary>
    private QuestsAndBattlePassRewardsViewModel Preview(string? id, GachaModel? reward, int capacity) =>
        new(_sharedReferences, id!, (reward?.ID ?? "", reward?.Level ?? 0), _category.Model.Time, GachaSource.InitBattlePass, capacity);
}
