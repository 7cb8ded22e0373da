namespace Ashmere.UX.ViewModel;

/// <summary>One of the player's passes, with all its milestones.</summary>
public sealed class BattlePassCategoryViewModel : QuestsAndBattlePassTabCategoryViewModel
{
    private readonly QuestsAndBattlePassReferences _sharedReferences;

    public BattlePassCategoryViewModel(QuestsAndBattlePassReferences sharedReferences, BattlePassProgressModel pass)
        : base("BattlePassCategory", BattlePassHelpers.GetUINameFromContentId(pass.Id, sharedReferences.Controller.Content), pass.ExpiryTime)
    {
        (_sharedReferences, Model) = (sharedReferences, pass);
        Config = BattlePassHelpers.GetRelevantConfigFromContentId(pass.Id, sharedReferences.Controller.Content);
        TokenCount = sharedReferences.Player.GetItemAmount(Config?.ProgressItemId);
        Items = pass.BattlePassProgress.ConvertAll(milestone => new BattlePassMilestoneViewModel(sharedReferences, this, milestone));
        for (var i = 1; i < Items.Count; i++)
            (Items[i].PreviousTokenTarget, Items[i - 1].NextTokenTarget) = (Items[i - 1].TokenTarget, Items[i].TokenTarget);
    }

    public BattlePassProgressModel Model { get; }

    /// <summary>Null for a pass that designers have taken away.</summary>
    public BattlePassConfig? Config { get; }

    public List<BattlePassMilestoneViewModel> Items { get; }
    public int TokenCount { get; }
    public Sprite? TokenIcon => Config?.ProgressItemId is { } token ? SpriteDefinitions.Instance.GetSmallIcon(token) : null;
    public string LocalizedClaimButtonText => Localize("Claim");
    public bool IsPremiumPassUnlocked => Model.UnlockedPremiumPass;

    /// <summary>Empty while the pass can't be bought.</summary>
    public string Price => IsPremiumPassUnlocked ? "" : _sharedReferences.Controller.GetPrice(Model) ?? "";

    /// <summary>Null for a price in the player's money, which names its currency.</summary>
    public Sprite? PriceIcon =>
        Ged.Instance.Find<ShopProduct>(Config?.PremiumPassShopProductId ?? "") is { } product ? ShopUtil.GetCurrencyIcon(product.PriceCurrency) : null;

    public bool HasPriceIcon => PriceIcon != null;

    public bool IsForSale => Price.Length > 0;

    /// <summary>Nobody is shown what he can't get.</summary>
    public bool ShowsPremiumPass => IsPremiumPassUnlocked || IsForSale;

    /// <summary>Where the player looks first: the first reward that waits, or else the next one to come.</summary>
    public int FirstOfInterest => Math.Max(0, Items.FindIndex(step => step.CanClaim) is >= 0 and var waiting ? waiting : Items.FindIndex(step => !step.HasReachedTarget));

    public override int NotificationCount => Items.Count(milestone => milestone.CanClaim);

    public void Buy()
    {
        if (IsForSale)
            _sharedReferences.Controller.BuyBattlePassButtonClicked(Config!.PremiumPassShopProductId!, Ged.Instance);
    }
}
