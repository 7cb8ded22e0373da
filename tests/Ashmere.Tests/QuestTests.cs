namespace Ashmere.Tests;

using Ashmere.Model.Map;
using Ashmere.StoryEngine;
using Ashmere.UX.ViewModel;

public sealed class QuestTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("ashmere").FullName;

    private static PlayerModel Player => StoryManager.Instance.Player!;

    private static QuestsAndBattlePassController Quests => StoryManager.Instance.GlobalState!.QuestsAndBattlePassController;

    private static CommandPipeline Pipeline => StoryManager.Instance.Pipeline!;

    [Fact]
    public void A_finished_quest_is_collected_once_and_its_chest_opens()
    {
        using var game = new GameRun(_folder);
        var first = OpenMap(game);
        first.Count = first.Target;
        Pipeline.ExecuteCommand(new InitQuestsCommand(Player));
        game.Run(1);
        Assert.Equal(
            "1",
            game.Popup<MapHUD>().CarouselFeed.Owner.GetAllBelow<UiButton>().Find(button => button.Owner.Name == "questsandbattlepass")!.Owner.GetBelow<UiText>()?.Text);
        first.Count = 0;
        var screen = OpenScreen(game);
        var quest = screen.QuestTab.Categories[0].Items[0];
        quest.OnClaimClicked(null);
        Assert.False(quest.IsClaimed);

        first.Count = first.Target;
        game.Run(1);
        game.Tap("Collect");
        Assert.True(quest.IsClaimed);
        quest.OnClaimClicked(null);
        Assert.Single(Player.AwardedRewards);
        game.TakeReward();
        Assert.Equal(1, screen.BattlePassTab.SelectedCategory!.TokenCount);
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void Whoever_buys_the_pass_gets_both_rewards_of_a_milestone()
    {
        using var game = new GameRun(_folder);
        OpenMap(game);
        Player.Inventory.Add(new ItemModel { Id = "Candle", Amount = 9 });
        Player.GetItem("HardCurrency")!.SetAmount(400);
        var screen = OpenScreen(game);
        game.Until(() =>
        {
            ShopHelpers.ShopProductController.ShopViewModel.RefreshSections();
            return screen.BattlePassTab.SelectedCategory!.IsForSale;
        });
        BattlePassMilestoneViewModel Step(int number) => screen.BattlePassTab.SelectedCategory!.Items[number - 1];
        Assert.Equal([1, 0.5f + 0.5f / 3.5f, 0], [Step(1).TokenCompletion, Step(2).TokenCompletion, Step(3).TokenCompletion], (a, b) => MathF.Abs(a - b) < 0.001f);
        // Something that waits for the map doesn't come first.
        GachaModel parcel = new("PlayerLevelUpGacha", 4, GachaSource.GuildReward, 0, false) { Items = { new ItemModel { Id = "Ammo", Amount = 1 } } };
        Player.AwardedRewards.Add(parcel);
        Step(1).OnClaimClicked();
        game.TakeReward();
        Assert.Equal([parcel], Player.AwardedRewards);
        Player.AwardedRewards.Clear();
        Assert.Equal((false, true, true), (Step(1).CanClaim, Step(1).CanUnlockRest, Step(2).CanClaim));

        Step(1).BuyPass();
        game.Popup<ShopGachaConfirmationPopup>().OnPurchaseButton();
        game.TakeReward();
        game.Until(() => screen.BattlePassTab.SelectedCategory!.IsPremiumPassUnlocked, seconds: 10);
        game.Popup<QuestsAndBattlePassPopup>();
        Assert.False(screen.BattlePassTab.SelectedCategory!.IsForSale);
        Assert.Equal((true, 2), (Step(1).CanClaim, Quests.NotificationCount()));
        Step(2).OnClaimClicked();
        Assert.True(Step(2).IsClaimed);
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void A_pass_shows_what_it_brings_also_when_designers_have_changed_its_road_since()
    {
        using var game = new GameRun(_folder);
        OpenMap(game);
        Quests.BattlePasses.First().BattlePassProgress[^1].FreePassRewards = new("LightCoins", 9, GachaSource.InitBattlePass, 0, false);
        Assert.Equal("SoftCurrency", Assert.Single(OpenScreen(game).BattlePassTab.SelectedCategory!.Items[^1].FreeRewards.Items).UiTargetName);
    }

    [Fact]
    public void A_finished_quest_that_was_taken_from_the_game_is_still_collected()
    {
        using var game = new GameRun(_folder);
        var first = OpenMap(game);
        (first.QuestId, first.Count) = ("Gone", first.Target);
        var quest = OpenScreen(game).QuestTab.Categories[0].Items[0];
        quest.OnClaimClicked(null);
        Assert.True(quest.IsClaimed);
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void Cards_that_help_with_a_quest_are_marked()
    {
        using var game = new GameRun(_folder);
        var quest = OpenMap(game);
        Player.QuestsModel.QuestsCategoryToQuestsProgressMap = new() { ["Daily"] = new() { QuestsProgress = [quest] } };
        MissionPoint mission = new() { Id = "", MissionSubtype = new MissionSubtype { Tags = "AnyEncounter" }, Level = 3 };
        mission.SetAsFake();
        quest.QuestId = "WinWithPistol";
        Assert.True(Quests.CanCardAdvanceCurrentQuest("Weapon Pistol", mission));
        Assert.False(Quests.CanCardAdvanceCurrentQuest("Weapon Shotgun", mission));
        quest.Count = quest.Target;
        Assert.False(Quests.CanCardAdvanceCurrentQuest("Weapon Pistol", mission));
        (quest.QuestId, quest.Count) = ("WinThree", 0);
        Assert.False(Quests.CanCardAdvanceCurrentQuest("Weapon Pistol", mission)); // Any card does.
        quest.QuestId = "UpgradeWeapon";
        Assert.False(Quests.CanCardAdvanceCurrentQuest("AnyWeapon Pistol", mission)); // No fight does.
    }

    [Fact]
    public void Only_what_the_clock_changes_sends_a_command()
    {
        using var game = new GameRun(_folder);
        OpenMap(game);
        var clock = new ScriptClock(game.World.Clock);
        DeviceClock.Source = clock;
        var day = new DateTime(2027, 2, 27, 6, 0, 0, DateTimeKind.Utc);
        Turn(day);
        var states = new List<string> { Describe() };
        Pipeline.OnCommandExecuted += command =>
        {
            if (command is InitQuestsCommand or InitBattlePassCommand)
                states.Add(Describe());
        };
        for (var hour = day; hour < day.AddDays(3); hour = hour.AddHours(3))
            Turn(hour);

        // The quests of each new day, and the next season's lights.
        Assert.Equal(1 + 3 + 1, states.Count);
        Assert.All(states.Zip(states.Skip(1)), pair => Assert.NotEqual(pair.First, pair.Second));

        // Whoever began quests and a pass when they opened earlier goes on to the next ones.
        Player.Checkpoints.Checkpoints.Remove("PlayerLevel8");
        var end = Quests.BattlePasses.First().ExpiryTime;
        Turn(DateTimeOffset.FromUnixTimeMilliseconds(end).UtcDateTime.AddDays(1));
        Assert.True(Quests.BattlePasses.First().ExpiryTime > end);
        Assert.All(Quests.Categories, category => Assert.True(category.ExpiryTime > end));
        Assert.Empty(game.Problems);

        void Turn(DateTime time)
        {
            clock.Set(time);
            game.Run(2);
        }

        static string Describe() => string.Join(' ', Quests.Categories.Select(category => category.ExpiryTime).Concat(Quests.BattlePasses.Select(pass => pass.ExpiryTime)));
    }

    public void Dispose() => GameRun.Delete(_folder);

    /// <summary>Gives the first quest of the day.</summary>
    private static QuestsProgressModel OpenMap(GameRun game)
    {
        game.EnterMap();
        game.EnterMap(20);
        game.Until(() => Player.QuestsModel.QuestsCategoryToQuestsProgressMap.ContainsKey("Daily"));
        return Player.QuestsModel.QuestsCategoryToQuestsProgressMap["Daily"].QuestsProgress[0];
    }

    private static QuestsAndBattlePassViewModel OpenScreen(GameRun game)
    {
        StateManager.Instance.ApplyStateTransition("questsandbattlepass");
        return game.Popup<QuestsAndBattlePassPopup>().ViewModel;
    }
}
