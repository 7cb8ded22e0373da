namespace Ashmere.Tests;

using System.Runtime.CompilerServices;
using Ashmere.Map;
using Ashmere.Map.Data;
using Ashmere.StoryEngine;

public sealed class RewardTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("ashmere").FullName;

    private static PlayerModel Player => StoryManager.Instance.Player!;

    private static CommandPipeline Pipeline => StoryManager.Instance.Pipeline!;

    [Fact]
    public void Nothing_that_was_won_is_lost_when_the_game_ends()
    {
        int coins;
        using (var game = new GameRun(_folder))
        {
            game.EnterMap();
            coins = Player.GetItemAmount("SoftCurrency");
            for (var i = 0; i < 3; i++)
                Pipeline.ExecuteCommand(new OpenStashCommand(Player, $"s{i}", "r", "BronzeStash", MissionType.Stash, 1, 0, 0, 0));
            game.Run(1);
        }

        // The next start tells of them, and Escape leads there as its only button does. Over the cards that nobody has turned, the game ends again.
        using (var game = new GameRun(_folder))
        {
            game.Popup<WarningPopup>();
            game.Run(1);
            game.World.Use<InputService>().KeyDown(Key.Escape);
            game.Popup<RewardPopup>();
            game.Run(1);
            game.Tap("Open");
            game.Run(1);
            Assert.Equal(coins, Player.GetItemAmount("SoftCurrency"));
        }

        using (var game = new GameRun(_folder))
        {
            game.Popup<WarningPopup>();
            game.Run(1);
            game.Tap("Collect");
            var popup = game.Popup<RewardPopup>();
            Open(game, popup, "2 more");
            Open(game, popup, "1 more");
            Open(game, popup, "Done");
            popup.OnCloseClick();
            game.Until(() => GameRun.IsOnMap && !PopupManager.Instance.IsOpen(popup));
            Assert.Empty(Player.AwardedRewards);
            Assert.True(Player.GetItemAmount("SoftCurrency") > coins);
            Assert.Empty(game.Problems);
        }
    }

    [Fact]
    public void A_page_over_cards_that_turn_leaves_a_way_out()
    {
        using var game = new GameRun(_folder);
        game.EnterMap();
        Pipeline.ExecuteCommand(new OpenStashCommand(Player, "s", "r", "GoldenStash", MissionType.Stash, 1, 0, 0, 0));
        PopupManager.Instance.Open<RewardPopup>(popup => popup.Initialize(Pipeline, Player, null, RewardPopupType.Basic, false));
        var reward = game.Popup<RewardPopup>();
        game.Run(1);
        game.Tap("Open");
        game.Run(1);
        game.Tap("Reveal all");
        PopupManager.Instance.Open<GeoblockingPopup>(PopupManager.OpenFlags.SortOnTop, null);
        var message = game.Popup<GeoblockingPopup>();
        game.Run(1);
        Assert.False(reward.Visible);
        PopupManager.Instance.Close(message);
        game.Run(4);
        Assert.All(reward.GachaCardContainer.GetAllBelow<GachaCardBehaviour>(), card => Assert.True(card.Card.Front.Active));
        game.Tap("Done");
        game.Until(() => !reward.Owner.Active);
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void Everything_that_is_no_card_says_what_it_is_good_for()
    {
        using var game = new GameRun(_folder);
        game.EnterMap();
        var texts = Korvane.Sdk.UX.Globalization.Localization.Instance;
        var things = Ged.Instance.Item!.FindAll(item => item.Category is ItemCategory.Currency or ItemCategory.Consumable);
        Assert.NotEmpty(things);
        Assert.All(things, item => Assert.DoesNotContain("###", texts.GetText(item.Id + ".Use") + texts.GetText(item.Id + ".TooltipText")));
    }

    [Fact]
    public void A_reward_that_comes_while_another_is_open_waits_for_its_turn()
    {
        using var game = new GameRun(_folder);
        game.EnterMap();
        var wentOn = false;
        Pipeline.ExecuteCommand(new OpenStashCommand(Player, "s", "r", "GoldenStash", MissionType.Stash, 1, 0, 0, 0));
        PopupManager.Instance.Open<RewardPopup>(popup => popup.Initialize(Pipeline, Player, () => wentOn = true, RewardPopupType.Basic, false));
        var reward = game.Popup<RewardPopup>();
        var shown = reward.Controller.ViewModel;
        Pipeline.ExecuteCommand(new ClaimAccountLinkRewardCommand(Player));
        PopupManager.Instance.Open<RewardPopup>(PopupManager.OpenFlags.SortOnTop, popup => popup.Initialize(Pipeline, Player, null, RewardPopupType.Basic, false));
        Assert.Same(shown, reward.Controller.ViewModel);
        Open(game, reward, "1 more");
        Assert.False(wentOn);
        Open(game, reward, "Done");
        game.Until(() => wentOn && !PopupManager.Instance.IsOpen(reward));
        Assert.Empty(game.Problems);
    }

    /// <summary>A parcel may come while a sheet is open, and then waits for the map.</summary>
    [Fact]
    public void What_somebody_finds_or_pays_for_arrives_although_something_else_waits()
    {
        using var game = new GameRun(_folder);
        DeviceClock.Source = new ScriptClock(game.World.Clock);
        game.EnterMap(14);
        var map = StoryManager.Instance.MapController!;
        game.Until(() => map.MapInteractive);
        var parcel = new GachaModel("PlayerLevelUpGacha", 4, GachaSource.ClaimLevelUpReward, 0, false) { Items = { new ItemModel { Id = "HardCurrency", Amount = 7 } } };

        var chest = game.FindMarker(MapMarkerType.Stash);
        game.GoTo(chest);
        Player.AwardedRewards.Add(parcel);
        map.SelectMarker(chest);
        game.Popup<StashPopup>();
        Assert.Equal([parcel], Player.AwardedRewards);

        var apples = Player.FilterItemsWith(Ged.Instance, ItemType.Grenade).ToList();
        apples.ForEach(item => item.Amount = 0);
        Player.GetItem(CurrencyHelpers.SoftCurrency)!.Amount = 10_000;
        GameRun.States.ApplyStateTransition("shop");
        game.Popup<ShopPopup>();
        ShopHelpers.ShopProductController.OnPurchase(Ged.Instance.Get<ShopProduct>("BogApples"));
        game.Until(() => !ShopHelpers.ShopProductController.RewardsPending);
        Assert.Equal([parcel], Player.AwardedRewards);
        Assert.Contains(apples, item => item.Amount > 0);

        // What comes in a chest as well.
        ShopHelpers.ShopProductController.OnPurchase(Ged.Instance.Get<ShopProduct>("DailyCrate"));
        game.TakeReward();
        game.Until(() => !ShopHelpers.ShopProductController.RewardsPending);
        Assert.Equal([parcel], Player.AwardedRewards);
        Player.AwardedRewards.Clear();
        GameRun.States.ApplyStateTransition("close");
        game.Until(() => GameRun.IsOnMap);
        apples.ForEach(item => item.Amount = 0);
        var opening = game.World.Routines.Start(null, ScriptFight.Open(["Encounter"]));
        game.Until(() => opening.Done);
        Player.AwardedRewards.Add(parcel);
        var hud = PopupManager.Instance.GetFromCache<CombatHUD>()!;
        for (var i = 0; i < 2; i++)
            ((CombatHUDViewModel)hud.Controller.ViewModel!).Event("BuyGrenades", null, null);
        game.Run(1);
        Assert.Equal([parcel], Player.AwardedRewards);
        Assert.Equal((true, true), (Player.GetCurrentThrowableItem()!.Amount > 0, hud.ThrowArea.AtWork));
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void Taps_beside_the_cards_lead_through_a_chest_and_back()
    {
        using var game = new GameRun(_folder);
        game.EnterMap();
        Pipeline.ExecuteCommand(new OpenStashCommand(Player, "s", "r", "GoldenStash", MissionType.Stash, 1, 0, 0, 0));
        PopupManager.Instance.Open<RewardPopup>(popup =>
        {
            popup.Initialize(Pipeline, Player, null, RewardPopupType.Basic, false);
            popup.OpenOnArrival();
        });
        var reward = game.Popup<RewardPopup>();
        game.Run(3);
        var cards = reward.GachaCardContainer.GetAllBelow<GachaCardBehaviour>();

        // The first tap only puts back the card that the player looks at.
        cards[0].Focus();
        game.Run(0.3f);
        TapBeside();
        Assert.Contains(cards, card => card.Card.Back.Active);
        TapBeside();
        game.Run(4);
        Assert.All(cards, card => Assert.True(card.Card.Front.Active));
        TapBeside();
        game.Until(() => !PopupManager.Instance.IsOpen(reward));
        Assert.Empty(game.Problems);

        void TapBeside()
        {
            reward.OnBackgroundClick();
            reward.OnBackgroundTap();
        }
    }

    [Fact]
    public void A_new_level_is_celebrated_on_the_map_and_brings_its_gifts()
    {
        using var game = new GameRun(_folder);
        game.EnterMap();
        // Enough experience for some levels, in a reward like any other. The first two bring no chests.
        Player.AwardedRewards.Add(new GachaModel("PlayerLevelUpGacha", 4, GachaSource.None, 0, false) { Items = { new ItemModel { Id = "XP", Amount = 1_200 } } });
        PopupManager.Instance.Open<RewardPopup>(popup => popup.Initialize(Pipeline, Player, null, RewardPopupType.Basic, false));
        var reward = game.Popup<RewardPopup>();
        Open(game, reward, "Done");
        Assert.True(Player.Level > 4);

        var popup = game.Popup<PlayerLevelUpPopup>();
        game.Run(1);
        Assert.IsType<PlayerLevelUpState>(GameRun.States.CurrentState);
        Assert.Single(popup.AvatarRoot.Transform.Children);
        Assert.False(Player.HasPendingLevelUps(Ged.Instance));
        game.Run(2);
        Assert.Equal(Player.Level - 3, Player.AwardedRewards.Count);
        game.Tap($"Open {Player.AwardedRewards.Count} rewards");
        // The first one opens by itself, as he has asked for it.
        game.Run(3);
        game.TakeReward();
        while (Player.AwardedRewards.Count > 1)
            Open(game, reward, $"{Player.AwardedRewards.Count - 1} more");
        Open(game, reward, "Done");
        game.Until(() => GameRun.IsOnMap && !PopupManager.Instance.IsOpen(popup));
        game.Run(1);
        Assert.Empty(popup.LevelUpFeed.AllMessages);
        Assert.Equal(0, PopupManager.Instance.GetOpenPopupCount());
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void A_level_reached_among_the_cards_leads_back_to_the_map()
    {
        using var game = new GameRun(_folder);
        game.EnterMap();
        GameRun.States.ApplyStateTransition("inventory");
        game.Popup<CollectionPopup>();
        PopupManager.Instance.Open<PlayerLevelUpPopup>(popup => popup.Initialize(Player, null, Pipeline, null));
        game.Popup<PlayerLevelUpPopup>();
        game.Run(3);
        game.Tap("All right");
        game.Until(() => GameRun.IsOnMap && !PopupManager.Instance.IsOpen<CollectionPopup>());
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void A_parcel_that_waits_while_a_level_is_celebrated_among_the_cards_is_told_of_on_the_map()
    {
        using var game = new GameRun(_folder);
        game.EnterMap(8);
        GameRun.States.ApplyStateTransition("inventory");
        game.Popup<CollectionPopup>();
        GachaModel parcel = new("PlayerLevelUpGacha", 4, GachaSource.GuildReward, 0, false) { Items = { new ItemModel { Id = "Ammo", Amount = 1 } } };
        Player.AwardedRewards.AddRange([parcel, new("PlayerLevelUpGacha", 4, GachaSource.None, 0, false) { Items = { new ItemModel { Id = "XP", Amount = 1_200 } } }]);
        PopupManager.Instance.Open<RewardPopup>(popup => popup.Initialize(Pipeline, Player, null, RewardPopupType.Basic, false, UnclaimedRewards.IsFromHere));
        game.TakeReward();
        game.Popup<PlayerLevelUpPopup>();
        game.Run(3);
        game.Tap("Open reward");
        game.TakeReward();
        game.Popup<WarningPopup>();
        game.Run(1);
        Assert.True(GameRun.IsOnMap);
        Assert.Equal([parcel], Player.AwardedRewards);
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void Ten_opened_rewards_leave_nothing_behind()
    {
        using var game = new GameRun(_folder);
        game.EnterMap();
        var shown = OpenTen(game);
        GC.Collect();
        Assert.True(shown.Count > 30);
        Assert.All(shown, thing => Assert.False(thing.IsAlive, $"Something still refers to {thing.Target}."));
    }

    public void Dispose() => GameRun.Delete(_folder);

    /// <summary>Answers all cards and chests that were seen, and what they showed. In a method of its own, whose variables are gone afterwards.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static List<WeakReference> OpenTen(GameRun game)
    {
        List<WeakReference> shown = [];
        for (var i = 0; i < 10; i++)
            Pipeline.ExecuteCommand(new OpenStashCommand(Player, $"s{i}", "r", "GoldenStash", MissionType.Stash, 1, 0, 0, 0));
        PopupManager.Instance.Open<RewardPopup>(popup => popup.Initialize(Pipeline, Player, null, RewardPopupType.Basic, false));
        var popup = game.Popup<RewardPopup>();
        for (var i = 0; i < 10; i++)
        {
            game.Run(1);
            game.Tap("Open");
            shown.Add(new(popup.Controller.ViewModel));
            shown.Add(new(popup.Chest.Visualization));
            shown.AddRange(popup.GachaCardContainer.GetAllBelow<GachaCardBehaviour>().Select(card => new WeakReference(card)));
            game.Run(1);
            game.Tap("Reveal all");
            game.Run(4);
            game.Tap(i < 9 ? $"{9 - i} more" : "Done");
        }

        game.Until(() => !PopupManager.Instance.IsOpen(popup));
        game.Run(1);
        return shown;
    }

    private static void Open(GameRun game, RewardPopup popup, string goOn)
    {
        game.Run(1);
        game.Tap("Open");
        game.Run(1.5f);
        var cards = popup.GachaCardContainer.GetAllBelow<GachaCardBehaviour>();
        Assert.NotEmpty(cards);
        Assert.All(cards, card => Assert.True(card.Card.Back.Active));

        // Turning the last card by hand is as good as the button.
        foreach (var card in cards)
        {
            card.Focus();
            game.Run(0.5f);
        }
        Assert.All(cards, card => Assert.True(card.Card.Front.Active));
        game.Run(4);
        game.Tap(goOn);
    }
}
