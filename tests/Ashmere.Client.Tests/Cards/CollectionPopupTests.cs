namespace Ashmere.Client.Tests.Cards;

using Ashmere.Client.Services;
using Ashmere.Model.Content;
using Ashmere.UX;
using Ashmere.UX.Popup;
using Ashmere.UX.ViewModel;
using Korvane.Sdk.UX.Mvi;

public sealed class CollectionPopupTests : IDisposable
{
    private readonly CardTable _table = new(
        Weapon("Axe"), Weapon("Bow", ItemRarity.Rare), Weapon("Found"), Weapon("Later", unlock: 12), Weapon("Gift", unlock: 99, custom: 8),
        Weapon("GiftLater", unlock: 99, custom: 11), Weapon("Never", unlock: 99),
        new() { Id = "Coat", Type = ItemType.Perk, Category = ItemCategory.Collectible, UnlockLevel = 12 });

    private readonly CollectionPopup _popup;

    public CollectionPopupTests()
    {
        _table.Give("Axe", level: 3);
        _table.Give("Bow");
        ButtonGroup tabs = new() { Buttons = [new(), new()] };
        var root = new UiNode("Collection")
        {
            new UiNode("Sorting") { new UiButton(), new UiText() }.Out(out var sorting),
            new UiNode("WeaponsTab") { tabs.Buttons[0] },
            new UiNode("ItemsTab") { tabs.Buttons[1] },
            new UiNode("Upgrades") { new MviController().Out(out var upgrades) },
            tabs,
        };
        _popup = new CollectionPopup
        {
            Controller = root.Add(new MviController()), TabController = upgrades, SortingButton = sorting.Get<UiButton>()!,
            SortingButtonText = sorting.Get<UiText>()!, TabButtons = tabs, WayToCard = new(),
        };
        root.Add(_popup);
        _table.World.ActiveScene.Add(new UiNode("Canvas") { new Canvas(), root });
        root.Active = true;
        _popup.Initialize(_table.Pipeline, new PlayerController(_table.Player), null);
        _table.World.Frame(0.1f);
    }

    public void Dispose() => _table.Dispose();

    private CollectionViewModel Shown => (CollectionViewModel)_popup.Controller.ViewModel!;

    [Fact]
    public void Each_card_stands_in_one_section_and_those_out_of_reach_in_none()
    {
        Assert.Equal("Bow Axe", Ids(Shown.Items));
        Assert.Equal("Gift Found", Ids(Shown.AvailableItems));
        Assert.Equal("GiftLater Later", Ids(Shown.UnavailableItems));
    }

    [Fact]
    public void The_way_to_the_cards_counts_copies_that_come_after_the_coins()
    {
        var copies = _table.Give("Found", amount: 2);
        var button = new CollectionButtonViewModel(new PlayerController(_table.Player));
        copies.AddAmount(1);
        Assert.Equal(0, button.UpgradeAmount);
        copies.AddAmount(1);
        Assert.Equal(1, button.UpgradeAmount);
        var tabs = new CollectionTabsViewModel(new PlayerController(_table.Player));
        Assert.Equal((1, 0, 0), (tabs.Weapons, tabs.Heroes, tabs.Perks));
    }

    [Fact]
    public void Items_have_no_power_to_sort_by()
    {
        _popup.SortingButton.Click();
        Assert.Equal("Axe Bow", Ids(Shown.Items));
        _popup.SortingButton.Click();
        Assert.Equal("CollectionPopup.Power", _popup.SortingButtonText.Text);
        _popup.TabButtons.Buttons[1].Click();
        Assert.Equal(("CollectionPopup.Rarity", "Coat"), (_popup.SortingButtonText.Text, Ids(Shown.UnavailableItems)));
        _popup.SortingButton.Click();
        _popup.SortingButton.Click();
        Assert.Equal("CollectionPopup.Rarity", _popup.SortingButtonText.Text);
    }

    [Fact]
    public void A_new_level_shows_at_every_opening()
    {
        for (ushort level = 11; level < 13; level++)
        {
            _popup.OnFocus();
            _table.Player.Level = level;
            _table.Player.Inventory[0].AddAmount(1);
            Assert.Equal(level == 11 ? "GiftLater Gift Found" : "GiftLater Gift Found Later", Ids(Shown.AvailableItems));
            _popup.OnClose();
        }
    }

    private static string Ids(List<ItemViewModel> cards) => string.Join(' ', cards.Select(card => card.Id));

    private static Item Weapon(string id, ItemRarity rarity = ItemRarity.Common, int unlock = 1, int custom = 0) =>
        new() { Id = id, Type = ItemType.Weapon, Category = ItemCategory.Collectible, Rarity = rarity, UnlockLevel = unlock, CustomUnlockLevel = custom };
}
