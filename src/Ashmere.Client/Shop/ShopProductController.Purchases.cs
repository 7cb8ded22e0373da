namespace Ashmere.UX;

using System.Text;
using System.Text.Json;
using Korvane.Sdk.Iap;
using Korvane.Sdk.UX.Globalization;

public sealed partial class ShopProductController
{
    /// <summary>The local preference with the product of the last purchase that was begun in the store.</summary>
    public const string PreferencesPendingIapPurchaseKey = "PendingIapPurchase";

    public static bool IsIapItem(ShopProduct shopItem) => shopItem.IapId != Guid.Empty;

    public static Guid GetProductId(ShopProduct shopItem) => shopItem.IapId;

    /// <summary>The player has tapped a product: shows what is in it, and asks.</summary>
    public void HandlePurchase(ShopProduct shopProduct)
    {
        if (StoryManager.Instance.GetRigParameter(RiggedFeature.AllowTravelOnlyToShopProduct) is { } only && !only.Equals(shopProduct.Id))
        {
            // Whoever has lost sight of the hand needs no words when it comes back.
            ShopContextTutorial.ShowPack();
            if (StoryManager.Instance.Guide.IsGuiding)
                LessonGuide.Refuse();
            return;
        }

        var viewModel = ShopViewModel.GetShopProductViewModel(shopProduct);
        if (_player.ShopModelRef!.Ref!.MaxPurchaseExceeded(shopProduct))
            ShopUtil.OpenTransactionCountExceededPopup();
        else if (viewModel != null)
            ShopUtil.OpenPopup<ShopGachaConfirmationPopup>(popup => popup.SetContent(_pipeline, _player, viewModel, shopProduct, OnPurchase, null));
    }

    /// <summary>Like <see cref="HandlePurchase"/>, for a promotion.</summary>
    public void HandlePromotion(ShopProductViewModel product, Action<ShopProduct> onPurchase) => ShopUtil.OpenPopup<ShopGachaConfirmationPopup>(
        popup => popup.SetContent(_pipeline, _player, product, product.Definition, onPurchase, product.GetPromoItem()!.Id));

    /// <summary>The player has agreed.</summary>
    public void OnPurchase(ShopProduct shopItem)
    {
        if (!IsIapItem(shopItem))
        {
            var transaction = new ShopTransactionCommand();
            transaction.Initialize(_player, shopItem.Id);
            _pipeline.ExecuteCommand(transaction);
            return;
        }

        CleanExpiredPendingIapPurchases();
        var preferences = World.Current.Use<Preferences>();
        preferences.Set(PreferencesPendingIapPurchaseKey, shopItem.Id);
        preferences.Save();
        ShopUtil.OpenPopup<IAPPopup>(popup =>
        {
            popup.Initialize(Localization.Instance.GetText("IAP.StartPurchase.Title"), Localization.Instance.GetText("IAP.StartPurchase.Description"), false);
            var transactionId = _purchaseManager!.StartPurchase(shopItem.IapId, GetShopProductContentJson(shopItem));
            _pipeline.ExecuteCommand(new RegisterPendingPurchaseCommand(_player, transactionId, shopItem.Id, _pipeline.Time, false));
        });
    }

    public void CleanExpiredPendingIapPurchases()
    {
        var expiration = Ged.Instance.GetConfig<long>("PendingIap.ExpirationTime");
        var expired = _player.PendingIAPList.FindAll(item => item.IsExpired(_pipeline.Time, expiration)).ConvertAll(item => item.TransactionId);
        if (expired.Count > 0)
            _pipeline.ExecuteCommand(new ClearPendingPurchaseCommand(_player, expired));
    }

    /// <summary>What the product was when it was bought, for the backend's records. It must be listed.</summary>
    public static string GetShopProductContentJson(ShopProduct shopProduct)
    {
        var data = ShopHelpers.GetShopProductById(shopProduct.Id)
            ?? throw new InvalidOperationException($"Product {shopProduct.Id} is not in the shop.");
        using var stream = new MemoryStream();
        using (var writer = new Utf8JsonWriter(stream))
        {
            writer.WriteStartObject();
            writer.WriteString("ShopProductId", shopProduct.Id);
            writer.WriteString("ShopProductLocalizedName", Localization.Instance.GetText($"Shop.{shopProduct.Name}.Title", false));
            writer.WriteStartArray("DropItems");
            var guaranteed = new int[4];
            foreach (var gacha in data.GachaList)
            {
                foreach (var drop in gacha.DropItem ?? [])
                {
                    var item = drop.Item;
                    writer.WriteStartObject();
                    writer.WriteString("Id", item.Id);
                    writer.WriteString("Name", Localization.Instance.GetText($"{item.Id}.Name"));
                    writer.WriteNumber("Amount", drop.Amount);
                    writer.WriteString("Rarity", item.Category is ItemCategory.Collectible or ItemCategory.Consumable ? item.Rarity.ToString() : "");
                    writer.WriteString("Category", item.Category.ToString());
                    writer.WriteEndObject();
                    for (var rarity = 0; rarity < guaranteed.Length; rarity++)
                        guaranteed[rarity] += GachaGenerator.GetGuaranteedAmount(gacha, (ItemRarity)rarity);
                }
            }

            writer.WriteEndArray();
            for (var rarity = 0; rarity < guaranteed.Length; rarity++)
                writer.WriteNumber($"Guaranteed{(ItemRarity)rarity}", guaranteed[rarity]);
            writer.WriteEndObject();
        }

        return Encoding.UTF8.GetString(stream.ToArray());
    }

    /// <summary>Says why, in place of the word that the purchase is on its way.</summary>
    private void OnPurchaseFailed(PurchaseFailedEvent failure)
    {
        if (_player.DeliveredTransactions.Contains(failure.TransactionId))
            return;
        PopupManager.Instance.Close<IAPPopup>();
        ShopUtil.OpenPopup<IAPPopup>(popup => popup.Initialize(
            Localization.Instance.GetText("IAP.PurchaseFailed"), Localization.Instance.GetText($"IAP.PurchaseFailedReason.{failure.FailureReason}"),
            Localization.Instance.GetText("IAP.PurchaseFailed.Ok"), null, null, null, true, null));
    }
}
