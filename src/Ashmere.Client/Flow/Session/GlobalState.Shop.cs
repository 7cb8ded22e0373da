namespace Ashmere.States;

using Korvane.Sdk.DebugMenu;
using Korvane.Sdk.Iap;

// The trader, and what is paid for with money.
public sealed partial class GlobalState
{
    /// <summary>Null until the game data is there.</summary>
    public ShopProductController? ShopProductController { get; private set; }

    public IPurchaseManager PurchaseManager { get; private set; } = null!;

    /// <summary>The device has a store, and it is ready.</summary>
    public bool IsPurchaseManagerInitialized { get; private set; }

    public TournamentController TournamentController { get; } = new();

    [DebugMenuInput(900, "Toggles/Toggle Payments Refused")]
    public void TogglePaymentsRefused()
    {
        var store = World.Current.Use<TestStore>();
        store.Refusal = store.Refusal == null ? StorePurchaseFault.PaymentDeclined : null;
    }

    private void LoadShop(PlayerModel player) => Pipeline.LoadDynamicModel(player.ShopModelRef!, _ =>
    {
        Pipeline.ExecuteCommand(new UpdateUserRelativeCampaignsCommand(player));
        Pipeline.ExecuteCommand(new RefreshShopModelCommand(player));
    });

    private void CreatePurchaseManager()
    {
        PurchaseManager = new PurchaseManager(Pipeline, Player!, new NoStore(), World.Current.Use<TestStore>());
        PurchaseManager.Initialized += () => IsPurchaseManagerInitialized = true;
        PurchaseManager.PurchaseFailed += OnPurchaseFailed;
        PurchaseManager.Initialize(new AshmerePurchaseCommandFactory(), BuildConfiguration.Active.EnableFakeStore);
    }

    private void CreateShop()
    {
        ShopProductController = new ShopProductController(Pipeline, Player!, PurchaseManager, IsPurchaseManagerInitialized, PlayerInfoController);
        // Its shelves are filled before anybody sees them.
        PopupManager.Instance.Get<ShopPopup>(shop =>
        {
            shop.Initialize(Pipeline, ShopProductController.ShopViewModel, ignoreAutoScroll: true);
            foreach (var text in shop.Owner.GetAllBelow<UiText>(includeInactive: true))
                text.DrawAhead();
        });
    }

    private void OnPurchaseFailed(PurchaseFailedEvent failure)
    {
        if (failure.TransactionId == Guid.Empty)
        {
            s_log.Warn(() => "Unable to clear pending IAP purchase from PendingIAPList. TransactionId with EMPTY GUID. "
                + $"Returned productId: {failure.ProductId}");
            return;
        }

        s_log.Warn(() => $"PurchaseFailureReason: {failure.FailureReason} TransactionId: {failure.TransactionId} ProductId: {failure.ProductId})");
        if (failure.FailureReason != StorePurchaseFault.DuplicateTransaction)
            Pipeline.ExecuteCommand(new ClearPendingPurchaseCommand(Player!, [failure.TransactionId]));
    }
}
