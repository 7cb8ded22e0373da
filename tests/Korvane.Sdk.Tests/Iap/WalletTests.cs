/*
 * Runs the shared purchase commands against a wallet model and a test platform. Start puts a new
 * purchase into the wallet, Pay attaches a receipt, and further commands mark it consumed, failed
 * or faulted. All commands work through _context, which holds the same wallet the tests inspect.
 * Status changes go out as "iap" events, so tests check both the wallet's contents and what the
 * platform received.
 */
namespace Korvane.Sdk.Tests.Iap;

using Korvane.Sdk.Iap;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.Tests.ModelFramework;
using Vexo.Sdk;
using Vexo.Sdk.Iap;

public sealed class WalletTests
{
    private static readonly PurchaseProduct s_gems = new(
        new StoreProduct { ProductId = new Guid(7, 0, 0, new byte[8]), Store = StoreType.GooglePlayStore, StoreProductId = "gems", UsdPrice = 4.5 },
        "chest");

    private readonly WalletModel _wallet = new();
    private readonly TestPlatform _platform = new();
    private readonly SharedCommandContext _context;

    public WalletTests() =>
        _context = new SharedCommandContext(Guid.NewGuid(), Guid.NewGuid(), _wallet, 0, TestGame.Serializer)
        {
            VexoContext = _platform.Context,
        };

    [Fact]
    public void A_purchase_is_started_paid_and_delivered()
    {
        var purchase = Start();
        // A purchase that has only been started adds nothing to the count or the value.
        Assert.Equal((0, 0), (_wallet.GetValidPurchaseCount(), _wallet.GetTotalPurchaseUsdValue()));

        Pay(purchase.TransactionId, "store-1");
        // The repeated payment changes nothing: the count stays 1, and the events below contain a
        // single "Valid".
        Pay(purchase.TransactionId, "store-1");
        Assert.Equal((1, 4.5), (_wallet.GetValidPurchaseCount(), _wallet.GetTotalPurchaseUsdValue()));

        new PurchaseConsumedSharedCommand(purchase.TransactionId, s_gems.ProductId).Execute(_context);
        Assert.Equal(PurchaseStatus.Consumed, _wallet.GetPurchaseStatus(purchase.TransactionId));
        Assert.Equal(["New", "Valid", "Consumed"], _platform.Events.Select(sent => sent.Properties!["iap_Status"]));
        Assert.All(_platform.Events, sent => Assert.Equal("iap", sent.EventType));
        Assert.Equal(
            [
                KeyValuePair.Create("iap_TransactionId", purchase.TransactionId.ToString()),
                KeyValuePair.Create("iap_Status", "Valid"),
                KeyValuePair.Create("iap_ProductId", "00000007-0000-0000-0000-000000000000"),
                KeyValuePair.Create("iap_Store", "GooglePlayStore"),
                KeyValuePair.Create("iap_StoreProductId", "gems"),
                KeyValuePair.Create("iap_UsdPrice", "4.5"),
                KeyValuePair.Create("iap_ContentEntityId", "chest"),
                KeyValuePair.Create("iap_ClientCurrency", "EUR"),
                KeyValuePair.Create("iap_ClientPrice", "4.99"),
                KeyValuePair.Create("iap_StoreTransactionId", "store-1"),
            ],
            _platform.Events[1].Properties!);
    }

    [Fact]
    public void A_payment_finds_its_purchase_or_makes_one()
    {
        var first = Start();
        var second = Start();

        // From an earlier session: the newest open purchase of the product counts, then the one before.
        Pay(Guid.NewGuid(), "store-1", isFromThisSession: false);
        // The same store transaction again must stay with the second purchase and not use up the
        // first.
        Pay(Guid.NewGuid(), "store-1", isFromThisSession: false);
        Assert.Equal((PurchaseStatus.New, PurchaseStatus.Valid), (first.Status, second.Status));
        // A different store transaction goes to the first purchase, now the newest one still open.
        Pay(Guid.NewGuid(), "store-2", isFromThisSession: false);
        Assert.Equal(PurchaseStatus.Valid, first.Status);

        // Nothing is open any more, or the session's own purchase is gone: what is paid is kept all the same.
        Pay(Guid.NewGuid(), "store-3", isFromThisSession: false);
        Pay(Guid.NewGuid(), "store-4");
        // Payments without an open purchase are appended, so the two matched purchases keep their
        // places in front.
        Assert.Equal(
            ["store-2", "store-1", "store-3", "store-4"],
            _wallet.Purchases.Select(purchase => purchase.Receipt!.StoreTransactionId));
    }

    /// <summary>
    /// Both faults remove the purchase, but the event keeps them apart by status.
    /// </summary>
    [Theory]
    [InlineData(PurchaseFault.Canceled, "Canceled")]
    [InlineData(PurchaseFault.Failed, "Failed")]
    public void A_failed_purchase_leaves_the_wallet_and_is_reported(PurchaseFault fault, string status)
    {
        new PurchaseFailedSharedCommand(Start().TransactionId, fault, "no money").Execute(_context);

        Assert.Empty(_wallet.Purchases);
        Assert.Equal(status, _platform.Events[^1].Properties!["iap_Status"]);
    }

    [Fact]
    public void A_faulted_delivery_keeps_its_reason_until_the_next_change()
    {
        // Unlike a failed purchase, one whose delivery faulted stays in the wallet with status
        // Failed and its reason.
        var faulted = Start();
        new PurchaseFaultedSharedCommand(faulted.TransactionId, "no such item").Execute(_context);
        Assert.Equal((PurchaseStatus.Failed, "no such item"), (faulted.Status, faulted.ExceptionInfo));
        Assert.Contains($"IapService.UpdatePurchaseStatus({faulted.TransactionId}, Failed, no such item)", _platform.Calls);

        // Starting and paying another purchase is the change that clears the faulted one out.
        Pay(Start().TransactionId, "store-1");
        Assert.DoesNotContain(faulted, _wallet.Purchases);
    }

    [Fact]
    public void A_delivered_purchase_cannot_fail_any_more()
    {
        var purchase = Start();
        new PurchaseConsumedSharedCommand(purchase.TransactionId, s_gems.ProductId).Execute(_context);
        // Removes the events of starting and consuming, so the empty list below shows that neither
        // late command sent one.
        _platform.Events.Clear();

        new PurchaseFailedSharedCommand(purchase.TransactionId, PurchaseFault.Failed, null).Execute(_context);
        new PurchaseFaultedSharedCommand(purchase.TransactionId, "again").Execute(_context);

        Assert.Equal(PurchaseStatus.Consumed, purchase.Status);
        Assert.Empty(_platform.Events);
        // The late failure is logged and ignored; it doesn't throw.
        Assert.Equal("LoggingService.Error(Setting a consumed purchase to failed, ignored)", _platform.Calls[^1]);
    }

    [Fact]
    public void The_wallet_refuses_unknown_and_doubled_purchases()
    {
        // Start has already added this purchase, so adding it by hand is the duplicate. A purchase
        // that brings a receipt is refused too, since receipts come with payment.
        var purchase = Start();
        Assert.Equal("Purchase already exists",
            Assert.Throws<InvalidOperationException>(() => _wallet.AddPurchase(purchase)).Message);
        Assert.Equal($"Purchase does not exist, id={Guid.Empty}",
            Assert.Throws<InvalidOperationException>(() => _wallet.SetPurchaseStatus(default, PurchaseStatus.Valid)).Message);
        Assert.Equal("Unexpected Receipt",
            Assert.Throws<ArgumentException>(() => _wallet.AddPurchase(new Purchase { Receipt = new() })).Message);
    }

    /// <summary>
    /// The wallet keeps this very instance, so callers can read later status changes from the
    /// returned purchase.
    /// </summary>
    private Purchase Start()
    {
        var purchase = Purchase.Create(s_gems);
        new StartPurchaseSharedCommand(purchase).Execute(_context);
        return purchase;
    }

    /// <summary>
    /// With isFromThisSession the purchase is sought by transactionId; otherwise an open purchase
    /// of the same product is taken. The price of 4.99 EUR is what the client saw, while the
    /// wallet's total uses the product's 4.5 USD.
    /// </summary>
    private void Pay(Guid transactionId, string storeTransactionId, bool isFromThisSession = true) =>
        new PurchasePaidSharedCommand(transactionId, isFromThisSession, s_gems, new PurchaseReceipt
        {
            StoreTransactionId = storeTransactionId,
            ClientPrice = 4.99,
            ClientCurrency = "EUR",
        }).Execute(_context);
}
