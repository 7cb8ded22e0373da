namespace Ashmere.Tests;

using Ashmere.Content;
using Ashmere.StoryEngine;
using Ashmere.UX.ViewModel;

public sealed class CardTests
{
    [Fact]
    public void A_lesson_that_keeps_the_sheets_of_the_map_open_keeps_no_card()
    {
        using var game = new GameRun();
        game.EnterMap();
        StoryManager.Instance.BeginChapter<WaitForCombat104>();
        var player = StoryManager.Instance.Player!;
        var card = player.FilterItemsWith(Ged.Instance, ItemType.Weapon)[0];
        PopupManager.Instance.Open<ItemDetailsPopup>(popup => popup.BindItem(card, player, StoryManager.Instance.Pipeline!, [card], false, false, true, null));
        game.Popup<ItemDetailsPopup>().OnCloseClick();
        game.Until(() => !PopupManager.Instance.IsOpen<ItemDetailsPopup>());
    }

    [Fact]
    public void An_upgrade_is_celebrated_when_it_happened_and_whoever_opened_the_card_hears_once_of_its_end()
    {
        using var game = new GameRun();
        game.EnterMap();
        var player = StoryManager.Instance.Player!;
        var card = player.FilterItemsWith(Ged.Instance, ItemType.Weapon)[0];
        var cost = ItemViewModel.FindUpgrade(Ged.Instance.Get<Item>(card.Id).Rarity, card.Level)!;
        int level = card.Level, closed = 0;
        card.Amount = cost.CardGachaToUpgrade - 1;
        player.GetItem(CurrencyHelpers.SoftCurrency)!.Amount = cost.SoftCurrencyToUpgrade;

        PopupManager.Instance.Open<ItemDetailsPopup>(
            popup => popup.BindItem(card, player, StoryManager.Instance.Pipeline!, [card], false, false, true, () => closed++));
        var details = game.Popup<ItemDetailsPopup>();
        details.OnUpgradeClick();
        Assert.False(details.UpgradeEffect.Active);

        card.Amount++;
        details.OnUpgradeClick();
        game.Run(1);
        Assert.Equal(level + 1, card.Level);
        Assert.True(details.UpgradeEffect.Active);
        game.Run(4);
        Assert.False(details.UpgradeEffect.Active);

        details.Shelf.HideDownwards(); // As a finger does that draws the sheet away.
        game.Until(() => !PopupManager.Instance.IsOpen(details));
        Assert.Equal(1, closed);
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void One_upgrade_leads_to_the_best_that_can_be_paid_whichever_page_it_lies_on()
    {
        using var game = new GameRun();
        game.EnterMap(12);
        var cards = TakeHeroes();
        var player = StoryManager.Instance.Player!;
        var weapon = player.GetItem(player.GetBestCardId(Ged.Instance, out _, ItemType.Weapon))!;
        cards[^1].Amount = weapon.Amount = 10_000;
        var details = Open(game, cards);
        Assert.True(Shown().ShowNextUpgrade);
        details.OnNextUpgradeClicked();
        Assert.Same(weapon, Shown().Item.Item);

        // Copies alone are no upgrade.
        player.GetItem(CurrencyHelpers.SoftCurrency)!.Amount = 0;
        Assert.False(Shown().ShowNextUpgrade);
        Assert.Empty(game.Problems);

        ItemDetailsViewModel Shown() => (ItemDetailsViewModel)details.Controller.ViewModel!;
    }

    [Fact]
    public void What_an_upgrade_did_for_the_board_makes_room_for_the_next_level()
    {
        using var game = new GameRun();
        game.EnterMap(12);
        Open(game, TakeHeroes());
        PopupManager.Instance.OpenHud<MessageFeedPopup>(_ => { });
        var feed = game.Popup<MessageFeedPopup>().TopFeed;
        Post();
        game.Until(() => feed.ShownMessages.Exists(message => !message.Dismissed));
        Post();
        Assert.All(feed.ShownMessages, message => Assert.True(message.Dismissed));
        game.Until(() => feed.ShownMessages.Exists(message => !message.Dismissed));
        Assert.Empty(game.Problems);

        void Post() => feed.PostQuestTaskGroupMessage("", 1, 6, 1, "10", null, 0, 0, 0, 0);
    }

    [Fact]
    public void Whoever_clicks_twice_on_a_card_pays_once_and_for_nothing_that_he_has_not_seen()
    {
        using var game = new GameRun();
        game.EnterMap(20);
        var player = StoryManager.Instance.Player!;
        player.Inventory.RemoveAll(item => item.Id == "LevelUpHeroToken");
        player.Inventory.Add(new ItemModel { Id = "LevelUpHeroToken", Amount = 1000 });
        var cards = TakeHeroes();
        ItemModel first = cards[0], next = cards[1];
        first.Amount = ItemViewModel.FindUpgrade(Ged.Instance.Get<Item>(first.Id).Rarity, first.Level)!.CardGachaToUpgrade;
        next.Amount = 10_000;
        int level = first.Level, nextLevel = next.Level, talents = player.GetHeroTalentUnlocks(next.Id);
        var details = Open(game, cards);

        Click("NextUpgradeButton", times: 2);
        Assert.Equal((first, level), (Shown(), first.Level));
        // However calmly somebody clicks on where he has paid, he means this card.
        game.Run(1);
        var paid = game.World.Use<InputService>().Reach(details.Owner.Find("UpgradeButton")!)!.Value;
        for (var i = 0; i < 4; i++)
        {
            game.Click(paid);
            game.Run(0.6f);
        }

        Assert.Equal((first, level + 1, nextLevel), (Shown(), first.Level, next.Level));
        Click("NextUpgradeButton", times: 2);
        Click("UpgradeButton", times: 2);
        Click("UpgradeButton");
        Assert.Equal((next, nextLevel + 2), (Shown(), next.Level));
        Click("LearnButton", times: 2);
        Assert.Equal(talents + 1, player.GetHeroTalentUnlocks(next.Id));
        Assert.Empty(game.Problems);

        void Click(string name, int times = 1) => game.Click(details.Owner.Find(name)!, times);

        ItemModel Shown() => ((ItemDetailsViewModel)details.Controller.ViewModel!).Item.Item;
    }

    [Fact]
    public void In_a_wide_window_the_card_whose_details_stand_beside_its_page_bears_a_ring_and_the_others_show_theirs()
    {
        using var game = new GameRun();
        game.EnterMap(12);
        game.World.Use<Screen>().Size = new(1920, 1080);
        GameRun.States.ApplyStateTransition("inventory");
        var collection = game.Popup<CollectionPopup>();
        game.Run(1);
        var cards = collection.Owner.GetAllBelow<CardFace>();
        game.Click(cards[1].Owner);
        var details = game.Popup<ItemDetailsPopup>();
        Assert.Equal([cards[1]], FindRinged());
        details.OnNextClicked();
        Assert.Equal([cards[2]], FindRinged());
        game.Click(cards[5].Owner);
        Assert.Equal([cards[5]], FindRinged());
        details.OnCloseClick();
        game.Until(() => !PopupManager.Instance.IsOpen(details));
        Assert.Empty(FindRinged());
        Assert.Empty(game.Problems);

        IEnumerable<CardFace> FindRinged()
        {
            game.Run(0.1f);
            return cards.Where(card => card.Owner.Find("Ring") is { Active: true });
        }
    }

    /// <summary>Those of a rich player, the strongest first. None of his cards has copies for an upgrade yet.</summary>
    private static List<ItemModel> TakeHeroes()
    {
        var player = StoryManager.Instance.Player!;
        player.GetItem(CurrencyHelpers.SoftCurrency)!.Amount = 1_000_000;
        player.FilterItemsWith(Ged.Instance, ItemCategory.Collectible).ForEach(card => card.Amount = 0);
        return [.. player.FilterItemsWith(Ged.Instance, ItemType.Hero).OrderByDescending(card => PlayerModelHelpers.GetPowerLevel(card, Ged.Instance))];
    }

    private static ItemDetailsPopup Open(GameRun game, List<ItemModel> cards)
    {
        (var player, var pipeline) = (StoryManager.Instance.Player!, StoryManager.Instance.Pipeline!);
        PopupManager.Instance.Open<ItemDetailsPopup>(popup => popup.BindItem(cards[3], player, pipeline, cards, false, false, true, null));
        return game.Popup<ItemDetailsPopup>();
    }
}
