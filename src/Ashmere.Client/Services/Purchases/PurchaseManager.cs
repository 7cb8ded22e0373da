namespace Korvane.Sdk.Iap;

using Korvane.Sdk.Core;
using Korvane.Sdk.Logging;
using Vexo.Sdk;
using Vexo.Sdk.Iap;

/// <summary>
/// Joins the device's store, the wallet that the backend keeps, and the game. What was paid for is delivered once, also when
/// the game ends at any moment in between.
/// </summary>
/// <param name="pipeline">Takes the wallet's commands.</param>
/// <param name="primary">The player.</param>
/// <param name="deviceStore">That of the device.</param>
/// <param name="testStore">Sells for nothing.</param>
public sealed class PurchaseManager(CommandPipeline pipeline, IPrimaryModel primary, IStore deviceStore, IStore testStore) : IPurchaseManager, IStoreListener
{
    private static readonly ILog s_log = LogManager.GetLogger("Purchase");

    private readonly List<StoreReceipt> _awaitingConfirmation = [];
    private LocalTransactionStore _openTransactions = new();
    private Dictionary<Guid, StoreProduct> _products = [];
    private IConsumePurchaseCommandFactory _consumeCommandFactory = null!;
    private IStore _store = null!;
    private StoreType _storeType;
    private WalletModel? _wallet;
    private bool _isReady;
    private bool _canPurchase;

    public event Action? Initialized;
    public event Action<StoreFault>? InitializationFailed;
    public event Action<PurchaseCompletedEvent>? PurchaseCompleted;
    public event Action<PurchaseFailedEvent>? PurchaseFailed;

    private IStore Store => _isReady ? _store : throw new InvalidOperationException("Controller is NULL");

    public void Initialize(IConsumePurchaseCommandFactory consumeCommandFactory, bool useFakeStore)
    {
        _consumeCommandFactory = consumeCommandFactory;
        (_store, _storeType) = useFakeStore ? (testStore, StoreType.TestStore) : (deviceStore, StoreType.GooglePlayStore);
        pipeline.LoadContent<StoreProduct[]>("StoreProduct", OnProducts);
    }

    public bool CanMakePurchases() => _canPurchase && _products.Count > 0;

    public bool HasProduct(Guid productId)
    {
        var store = Store;
        if (!_products.TryGetValue(productId, out var product))
        {
            s_log.Trace(() => $"HasProduct: Product ID {productId} not found in products.");
            return false;
        }

        if (store.GetItem(product.StoreProductId!) != null)
            return true;
        s_log.Trace(() => $"HasProduct: Store Product ID {product.StoreProductId} not found on controller.");
        return false;
    }

    public StoreItem? GetProduct(Guid productId) => Store.GetItem(GetStoreProductId(productId));

    public IReadOnlyDictionary<Guid, StoreProduct> GetAllStoreProducts() => _products;

    public StoreProduct GetStoreProduct(Guid productId) => _products[productId];

    public string GetStoreProductId(Guid productId) => _products[productId].StoreProductId!;

    public StoreProduct? FindFirstStoreProduct(string storeProductId) => _products.Values.FirstOrDefault(product => product.StoreProductId == storeProductId);

    public static Purchase CreatePurchase(StoreProduct storeProduct, string contentEntityId) => Purchase.Create(new PurchaseProduct(storeProduct, contentEntityId));

    public Guid StartPurchase(Guid productId, string contentItemId)
    {
        s_log.Trace(() => $"Starting purchase, ProductID={productId}, ContentEntity={contentItemId}");
        var purchase = CreatePurchase(_products[productId], contentItemId);
        pipeline.ExecuteCommand(new StartPurchaseCommand(purchase));
        return purchase.TransactionId;
    }

    public int GetValidPurchaseCount() => _wallet?.GetValidPurchaseCount() ?? 0;

    public double GetTotalPurchaseUsdValue() => _wallet?.GetTotalPurchaseUsdValue() ?? 0;

    public Purchase? FindPurchase(string? productId, string? purchaseId) => _wallet?.FindPurchase(productId, purchaseId);

    public Purchase? GetPurchase(Guid purchaseId) => _wallet?.GetPurchase(purchaseId);

    public void OnStoreReady()
    {
        _isReady = _canPurchase = true;
        pipeline.OnSharedModel += OnSharedModel;
        pipeline.ExecuteCommand(new LoadWalletCommand());
        if (_wallet != null)
            Initialized?.Invoke();
    }

    public void OnStoreFailed(StoreFault fault)
    {
        s_log.Info(() => $"No purchases on this device: {fault}");
        if (fault == StoreFault.PurchasingUnavailable)
            _canPurchase = false;
        InitializationFailed?.Invoke(fault);
    }

    public bool OnPurchased(StoreReceipt receipt)
    {
        var storeProductId = receipt.Item.StoreProductId;
        s_log.Info(() => $"Process purchase: {storeProductId}");
        (var transactionId, var product) = _openTransactions.GetAndRemove(storeProductId);
        var isFromThisSession = product != null;
        if (isFromThisSession)
            s_log.Trace(() => $"Successful purchase from OS, TransactionID={transactionId} StoreProductID={storeProductId}");
        else
        {
            s_log.Trace(() => $"Successful purchase from OS with no Transaction ID, StoreProductID={storeProductId}");
            transactionId = Guid.NewGuid();
            if (FindFirstStoreProduct(storeProductId) is not { } known)
            {
                var message = $"Could not find product for store product id {storeProductId}";
                s_log.Error(() => message);
                pipeline.ExecuteCommand(new PurchaseFailedCommand(transactionId, PurchaseFault.Failed, message));
                return false;
            }

            product = new PurchaseProduct(known);
        }

        _awaitingConfirmation.Add(receipt);
        pipeline.ExecuteCommand(new PurchasePaidCommand(transactionId, isFromThisSession, product!, new PurchaseReceipt
        {
            StoreTransactionId = receipt.TransactionId, ClientPrice = (double)receipt.Item.Price, ClientCurrency = receipt.Item.Currency, Proof = receipt.Proof,
        }));
        return true;
    }

    public void OnPurchaseFailed(string storeProductId, StorePurchaseFault reason)
    {
        (var transactionId, var product) = _openTransactions.GetAndRemove(storeProductId);
        if (product == null)
            s_log.Warn(() => $"Purchase failed, reason={reason} StoreProductID={storeProductId}  TransactionID not found");
        else
        {
            s_log.Warn(() => $"Purchase failed, reason={reason} StoreProductID={storeProductId} TransactionID={transactionId}");
            pipeline.ExecuteCommand(new PurchaseFailedCommand(
                transactionId, reason == StorePurchaseFault.UserCancelled ? PurchaseFault.Canceled : PurchaseFault.Failed, reason.ToString()));
        }

        PurchaseFailed?.Invoke(new PurchaseFailedEvent(transactionId, storeProductId, reason));
    }

    private void OnProducts(StoreProduct[] products)
    {
        _products = products.Where(product => product.Store == _storeType).ToDictionary(product => product.ProductId);
        _openTransactions = new LocalTransactionStore();
        s_log.Info(() => $"Initializing purchase manager with {products.Length} products and {_store.Name}.");
        _store.Start(products, this);
    }

    private void OnSharedModel(Guid id, SharedModel? model)
    {
        if (model is not WalletModel wallet)
            return;
        // Also those that could not be delivered last time: they are paid.
        foreach (var purchase in wallet.Purchases.FindAll(purchase => purchase.IsUndelivered))
            Consume(purchase);
        pipeline.RegisterOnSharedCommandExecuted(wallet, OnSharedCommand);
        _wallet = wallet;
        if (_isReady)
            Initialized?.Invoke();
    }

    private void OnSharedCommand(Guid senderId, ISharedCommand command)
    {
        switch (command)
        {
            case StartPurchaseSharedCommand { Purchase: { Product: { } product } purchase }:
                _openTransactions.Store(purchase.TransactionId, product);
                s_log.Trace(() => $"Requesting purchase from OS, TransactionID={purchase.TransactionId} ProductID={product.ProductId} StoreProductID={product.StoreProductId}");
                Store.Purchase(product.StoreProductId!);
                break;
            case PurchasePaidSharedCommand paid:
                Confirm(paid);
                if (_wallet!.FindPurchase(paid.Product.StoreProductId, paid.Receipt.StoreTransactionId) is { Status: PurchaseStatus.Valid } valid)
                    Consume(valid);
                break;
            case PurchaseConsumedSharedCommand consumed when PurchaseCompleted != null:
                var sold = GetStoreProduct(consumed.ProductId);
                var item = GetProduct(consumed.ProductId);
                PurchaseCompleted(new PurchaseCompletedEvent(
                    consumed.ProductId, consumed.PurchaseId, sold.StoreProductId!, (float)sold.UsdPrice, (float)(item?.Price ?? 0), item?.Currency ?? ""));
                break;
        }
    }

    /// <summary>The wallet knows of the payment. Once that is safe, too, the store may forget it.</summary>
    private void Confirm(PurchasePaidSharedCommand paid)
    {
        var found = _awaitingConfirmation.FindIndex(receipt => receipt.Item.StoreProductId == paid.Product.StoreProductId);
        if (found < 0)
        {
            s_log.Warn(() => $"Nothing to confirm, TransactionID={paid.TransactionId} StoreTransactionID={paid.Receipt.StoreTransactionId}");
            return;
        }

        s_log.Trace(() => $"Confirming purchase, TransactionID={paid.TransactionId} StoreTransactionID={paid.Receipt.StoreTransactionId}");
        FrameRoutineRunner.Instance.StartRoutine(SaveAndConfirm(_awaitingConfirmation[found]));
        _awaitingConfirmation.RemoveAt(found);
    }

    private IEnumerator SaveAndConfirm(StoreReceipt receipt)
    {
        yield return null;
        pipeline.SaveModels();
        _store.Confirm(receipt);
    }

    private void Consume(Purchase purchase) =>
        pipeline.ExecuteCommand(_consumeCommandFactory.CreatePurchaseCommand(purchase.TransactionId, purchase.Product!.ProductId, primary));
}
