namespace Ashmere.UX;

using System.Diagnostics.CodeAnalysis;
using Korvane.Sdk.UX.Globalization;

/// <summary>Opens the trader's notices from anywhere.</summary>
public static partial class ShopUtil
{
    private const PopupManager.OpenFlags OverOthers = PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive;

    public static void OpenPopup<T>(Action<T> onInit) where T : PopupBase => PopupManager.Instance.Open(OverOthers, onInit);

    /// <summary>Tells that the player can't pay for the product.</summary>
    public static void OpenOutOfCurrencyPopup(ShopProduct shopItem, PlayerModel player) =>
        OpenPopup<ShopOutOfCurrencyPopup>(popup => popup.SetContent(shopItem, null));

    /// <summary>Tells that the player lacks an item, and where there is more.</summary>
    /// <param name="itemId">What is missing.</param>
    /// <param name="withGoShop">Shows the way to the shop.</param>
    /// <param name="customOutOfCurrencyText">In place of the usual words, in the player's language.</param>
    /// <param name="onGoShopButtonClick">Hears that the player is on the way to the shop.</param>
    public static void OpenOutOfCurrencyPopup(
        string itemId, bool withGoShop, string? customOutOfCurrencyText = null, Action? onGoShopButtonClick = null) =>
        OpenPopup<ShopOutOfCurrencyPopup>(popup => popup.SetContent(itemId, withGoShop, customOutOfCurrencyText, onGoShopButtonClick));

    /// <summary>Where the trader sells more of the item now. He takes money only on some devices.</summary>
    public static ShopProductSection? FindSection(string itemId) => GetSectionId(itemId) is { } section
        ? ShopHelpers.ShopProductController.SectionList.Find(open => open.Id == section) : null;

    /// <summary>The player's level from which on the trader sells more of the item.</summary>
    public static int GetOpeningLevel(string itemId) => GetSectionId(itemId) is { } section
        ? Ged.Instance.ShopSections?.Find(row => row.SectionId == section)?.MinPlayerLevel ?? 0 : 0;

    /// <summary>The shop's next look is at the section that has more of the item, or at the only thing that a lesson sells.</summary>
    public static void AimAt(string itemId)
    {
        if (StoryManager.Instance.IsRigged(RiggedFeature.ShopTutorialHighlight))
            ShopContextTutorial.ShowPack();
        else if (FindSection(itemId) is { } found)
            PopupManager.Instance.Get<ShopPopup>(shop => shop.SetShopSectionToAutoScroll(found.GetTabId(), found.Id));
    }

    /// <summary>Whether the player has enough to heal with. Tells him when he hasn't.</summary>
    public static bool CheckFood(PlayerModel player, int cost, [NotNullWhen(true)] out ItemModel? food)
    {
        food = player.GetFood(Ged.Instance);
        if (food?.Amount >= cost)
            return true;
        OpenOutOfCurrencyPopup(food?.Id ?? CurrencyHelpers.MedPack, withGoShop: true);
        return false;
    }

    public static void OpenTransactionCountExceededPopup() => PopupManager.Instance.Open<MessagePopup>(popup => popup.Initialize(
        GetText("Shop.TransactionCountExceeded.Title"), GetText("Shop.TransactionCountExceeded.Message"), GetText("Popup.Button.Close"),
        null, null, null, true, null));

    public static string GetOutOfText(string currency) => GetText("Shop.OutOfCurrency", TextHelpers.WithinSentence(GetText(currency + ".Name")));

    /// <summary>Null for what is paid with money.</summary>
    public static Sprite? GetCurrencyIcon(string currency) =>
        currency == CurrencyHelpers.Iap ? null : SpriteDefinitions.Instance.GetSmallIcon(currency);

    private static string? GetSectionId(string itemId) => Ged.Instance.Find<Configuration>($"Shop.{itemId}SectionName")?.StringValue;

    private static string GetText(string id, params object[] arguments) => Localization.Instance.GetText(id, arguments);
}
