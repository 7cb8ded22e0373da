/*
 * Checks that a consuming command gives out a purchase once, and only when the wallet lists it as
 * pending. The platform's prepared answer supplies that list, Deliver counts deliveries on the
 * player, and the platform's call log shows what was reported back.
 */
namespace Korvane.Sdk.Tests.Iap;

using Korvane.Sdk.Iap;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.Tests.ModelFramework;
using Vexo.Sdk;

public sealed class ConsumePurchaseCommandTests
{
    private readonly TestGame _game = new();
    private readonly Purchase _purchase = Purchase.Create(new PurchaseProduct());

    public ConsumePurchaseCommandTests() =>
        _game.Platform.Answers["WalletService.GetPendingPurchases"] = new List<Purchase> { _purchase };

    public sealed class Deliver : ConsumePurchaseCommand
    {
        public ModelRef<TestPlayer> Player = new();

        public Deliver()
        {
        }

        public Deliver(Guid transactionId, TestPlayer player) : base(transactionId, Guid.Empty) => Player = new ModelRef<TestPlayer>(player);

        /// <summary>
        /// Raises a counter, so a second delivery would show as 2.
        /// </summary>
        protected override void GiveProduct(ModelCommandContext context, Purchase purchase) => Player.Ref.LastChange++;
    }

    [Fact]
    public void A_purchase_is_delivered_once()
    {
        _game.Run(new Deliver(_purchase.TransactionId, _game.Player));
        _game.Run(new Deliver(_purchase.TransactionId, _game.Player));

        Assert.Equal(1, _game.Player.LastChange);
        // The wallet is asked for pending purchases just once: the second run is refused because
        // the purchase is already consumed, and it reports a fault instead.
        Assert.Equal(
            [
                "WalletService.GetPendingPurchases()",
                "WalletService.Send(PurchaseConsumedSharedCommand)",
                $"LoggingService.Error(Consume Purchase failed: Purchase already consumed, transaction id {_purchase.TransactionId})",
                "WalletService.Send(PurchaseFaultedSharedCommand)",
            ],
            _game.Platform.Calls);
    }

    [Fact]
    public void What_is_not_paid_is_not_delivered()
    {
        // This id isn't among the pending purchases, so the product isn't given and the fault is
        // the last call.
        _game.Run(new Deliver(Guid.NewGuid(), _game.Player));

        Assert.Equal(0, _game.Player.LastChange);
        Assert.Equal("WalletService.Send(PurchaseFaultedSharedCommand)", _game.Platform.Calls[^1]);
    }
}
