namespace Korvane.Sdk.Iap;

using System.Globalization;
using Vexo.Sdk;

/// <summary>
/// Sells everything for nothing, after a question like that of a real store. It remembers what was paid for until the game has
/// confirmed it, also when the game ends in between.
/// </summary>
public sealed class TestStore : WorldService, IStore
{
    private const string UnconfirmedKey = "TestStore.Unconfirmed";

    private readonly Dictionary<string, StoreItem> _items = [];
    private IStoreListener _listener = null!;

    public string Name => "Fake Store";

    /// <summary>Refuses all payments for this reason, for tests.</summary>
    public StorePurchaseFault? Refusal { get; set; }

    private static Preferences Preferences => World.Current.Use<Preferences>();

    public void Start(IReadOnlyCollection<StoreProduct> products, IStoreListener listener)
    {
        _listener = listener;
        foreach (var product in products)
        {
            var price = "$" + product.UsdPrice.ToString("0.00", CultureInfo.InvariantCulture);
            _items[product.StoreProductId!] = new StoreItem(product.StoreProductId!, price, (decimal)product.UsdPrice, "USD");
        }

        listener.OnStoreReady();
        foreach (var entry in GetUnconfirmed())
            Report(entry);
    }

    public StoreItem? GetItem(string storeProductId) => _items.GetValueOrDefault(storeProductId);

    public void Purchase(string storeProductId) => PopupManager.Instance.Open<MessagePopup>(
        PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive,
        popup => popup.Initialize(
            "Test store", $"{storeProductId}, {_items[storeProductId].PriceText}. Nobody will be charged.",
            "Buy", () => Pay(storeProductId), "Cancel", () => _listener.OnPurchaseFailed(storeProductId, StorePurchaseFault.UserCancelled), true, null));

    public void Confirm(StoreReceipt receipt) => Remember(GetUnconfirmed().Where(entry => !entry.StartsWith(receipt.TransactionId, StringComparison.Ordinal)));

    private void Pay(string storeProductId)
    {
        if (Refusal is { } reason)
        {
            _listener.OnPurchaseFailed(storeProductId, reason);
            return;
        }

        var entry = $"{Guid.NewGuid()} {storeProductId}";
        Remember(GetUnconfirmed().Append(entry));
        Report(entry);
    }

    private void Report(string entry)
    {
        var parts = entry.Split(' ');
        if (_items.TryGetValue(parts[1], out var item))
            _listener.OnPurchased(new StoreReceipt(item, parts[0], "test"));
    }

    private static string[] GetUnconfirmed() => Preferences.GetText(UnconfirmedKey).Split(',', StringSplitOptions.RemoveEmptyEntries);

    private static void Remember(IEnumerable<string> entries)
    {
        Preferences.Set(UnconfirmedKey, string.Join(',', entries.ToArray()));
        Preferences.Save();
    }
}
