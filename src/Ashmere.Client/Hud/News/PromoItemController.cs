namespace Ashmere.Client.Services;

using Ashmere.States;

/// <summary>What the map recommends, and when the player has last looked at it.</summary>
public sealed class PromoItemController
{
    private const string PromoContentTypePath = "PromoItem";
    private const long HourMs = 3_600_000;

    private GlobalState _globalState = null!;
    private CommandPipeline _pipeline = null!;
    private PlayerModel _player = null!;

    public event Action? PromoItemsLoaded;

    public List<PromoItem> PromoItems { get; private set; } = [];

    public void Initialize(GlobalState globalState, CommandPipeline pipeline, PlayerModel player)
    {
        (_globalState, _pipeline, _player) = (globalState, pipeline, player);
        pipeline.LoadContent<PromoItem[]>(PromoContentTypePath, OnPromoItemsLoaded);
    }

    public void OnPromoItemsLoaded(PromoItem[] promoItems)
    {
        foreach (var item in promoItems)
        {
            if (_pipeline.ResolveCdnUrl(item.PromoIconUrl) is { Length: > 0 } url)
                SpriteDefinitions.Instance.AddDownloadableSprite("PromoIcon-" + item.ShopProductId, url);
        }

        PromoItems = [.. promoItems];
        RemoveInvalidPromoItems();
        PromoItemsLoaded?.Invoke();
    }

    /// <summary>What the player can buy now, the most important first.</summary>
    public List<PromoItem> GetCurrentPromos()
    {
        var now = _pipeline.Time;
        return _player.ShopModelRef?.Ref is not { } shop ? [] :
        [
            .. PromoItems.Where(item => item.StartUnixTime <= now && now < item.EndUnixTime && item.PlayerMinLevel <= _player.Level && _player.Level <= item.PlayerMaxLevel
                && item.ShopProductId != null && ShopHelpers.GetShopProductById(item.ShopProductId) is { } product && !shop.MaxPurchaseExceeded(product.ShopProduct)
                && !product.ShopProduct.HasExpired(_player, now) && product.ShopProduct.IsOfferedTo(_player, Ged.Instance, now))
                .OrderByDescending(item => item.SortingPriority),
        ];
    }

    /// <summary>What is gone, or was seen long ago, counts as never seen.</summary>
    public void RemoveInvalidPromoItems()
    {
        if (PromoItems.Count > 0 && GetInvalidItemsInSeenPromos(PromoItems) is { Count: > 0 } stale)
            _pipeline.ExecuteCommand(new PromoSeenCleanCommand(_player, stale));
    }

    public List<string> GetInvalidItemsInSeenPromos(List<PromoItem> promoItems) =>
    [
        .. _player.PromosSeen.Where(seen => promoItems.Find(item => item.Id == seen.Key) is not { } item || HasPassed(item, seen.Value)).Select(seen => seen.Key),
    ];

    /// <summary>Whether a promotion may be shown unasked. If so, it counts as unseen until the player opens it.</summary>
    public bool IsAllowedToShow(PromoItem promoItem)
    {
        if ((!_globalState.MapSessionState.ShowPromoAfterCombat && promoItem.GetProminence() != ProminenceEnum.Forced) || !HasCooledDown(promoItem))
            return false;
        _pipeline.ExecuteCommand(new PromoSeenCleanCommand(_player, [promoItem.Id]));
        return true;
    }

    public bool HasCooledDown(PromoItem promoItem)
    {
        RemoveInvalidPromoItems();
        return HasPassed(promoItem, _player.PromosSeen.GetValueOrDefault(promoItem.Id));
    }

    public void MarkAsSeen(string promoItemId)
    {
        if (!string.IsNullOrEmpty(promoItemId) && !HasSeenPromo(promoItemId))
            _pipeline.ExecuteCommand(new PromoSeenCommand(_player, promoItemId));
    }

    public bool HasSeenPromo(string promoItemId) => _player.HasSeenPromo(promoItemId);

    public void SetShowPromoAfterCombat(bool showPromoAfterCombat) => _globalState.MapSessionState.ShowPromoAfterCombat = showPromoAfterCombat;

    private bool HasPassed(PromoItem item, long seen) => _pipeline.Time - seen >= item.AppearanceInterval * HourMs;
}
