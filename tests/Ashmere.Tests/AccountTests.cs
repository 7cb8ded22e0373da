namespace Ashmere.Tests;

using Ashmere.StoryEngine;

/// <summary>A device with an account for games, and one without.</summary>
public sealed class AccountTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_a_device_with_accounts_offers_to_tie_the_game_to_one(bool hasAccounts)
    {
        using var game = new GameRun();
        var platform = new Platform();
        if (hasAccounts)
            game.World.Use<OutsideServices>().Games = platform;
        game.EnterMap(5);
        var player = StoryManager.Instance.Player!;
        var social = GameRun.States.GlobalState!.SocialController!;
        social.TryAskLogin();
        Assert.False(PopupManager.Instance.IsOpen<AccountLinkPopup>());

        player.Blackboard.SetCounter(BlackboardModel.CounterCombatsCompleted, 12);
        social.TryAskLogin();
        Assert.Equal(hasAccounts, PopupManager.Instance.IsOpen<AccountLinkPopup>());
        PopupManager.Instance.Open<PlayerEditPopup>(popup => popup.Init(GameRun.States.GlobalState!.PlayerInfoController!, null));
        Assert.Equal(hasAccounts, game.Popup<PlayerEditPopup>().GameSave.Owner.Active);
        if (!hasAccounts)
            return;

        game.Run(1);
        game.Popup<AccountLinkPopup>().Controller.ViewModel!.Event("SignIn", null, null);
        platform.Answer!(null, "no network");
        game.Popup<ErrorPopup>();
        Assert.False(social.IsLogged);
        // Once asked is enough until the game starts anew.
        social.TryAskLogin();
        Assert.False(PopupManager.Instance.IsOpen<AccountLinkPopup>());
    }

    [Fact]
    public void A_game_that_is_tied_to_an_account_is_rewarded_once_and_stays_so()
    {
        var platform = new Platform();
        var heard = new HeardMilestones();
        using var game = new GameRun();
        game.World.Use<OutsideServices>().Games = platform;
        ExternalAnalytics.Current.Services[MeasuringServices.Leanplum] = heard;
        game.EnterMap(5);
        GameRun.States.GlobalState!.SocialController!.Login();
        platform.Answer!("somebody", "");
        game.Popup<RewardPopup>();
        game.Run(1);
        Assert.True(GameRun.States.GlobalState.SocialController.IsGameSaved);
        Assert.Equal(SocialIdType.GooglePlay, StoryManager.Instance.Player!.LastValidSocialIdType);
        Assert.Contains("social_connected", heard.Names);

        var desk = new Desk();
        HelpshiftManager.Instance.Desk = desk;
        HelpshiftManager.Instance.ShowFAQs(StoryManager.Instance.Player);
        HelpshiftManager.Instance.Desk = null;
        Assert.Equal(StoryManager.Instance.Player!.Info!.PlayerName, desk.Shown["name"]);
        var fields = (Dictionary<string, (string Kind, string Value)>)desk.Shown["hs-custom-issue-field"];
        Assert.Equal((("b", "true"), ("b", "false")), (fields["game_saved"], fields["bait_visited"]));
        // Nothing is sold here.
        Assert.DoesNotContain("spend", fields.Keys);

        // The next start signs in by itself, and gives nothing again.
        GameRun.States.ApplyStateTransition("restartGame");
        game.Until(() => GameRun.States.CurrentState is LoadingState);
        game.Until(() => GameRun.IsOnMap);
        platform.Answer!("somebody", "");
        game.Run(1);
        Assert.True(GameRun.States.GlobalState!.SocialController!.IsGameSaved);
        Assert.Equal(1, StoryManager.Instance.Player!.Blackboard.GetCounter(BlackboardModel.CounterAccountLinkRewardsClaimed, 0));
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void Money_that_grows_reaches_an_achievement()
    {
        var platform = new Platform();
        using var game = new GameRun();
        game.EnterMap(5);
        var session = GameRun.States.GlobalState!;
        Ged.Instance.Achievement =
        [
            new Achievement { Id = "Rich", GooglePlayId = "rich", QuestHook = "CollectCardState", CardRequirement = CurrencyHelpers.SoftCurrency, Threshold = 1000 }
        ];
        var social = new SocialController(session.Pipeline, session.Player!, platform);
        social.Login();
        platform.Answer!("somebody", "");
        session.Player!.GetItem(CurrencyHelpers.SoftCurrency)!.SetAmount(999);
        Assert.Empty(platform.Achieved);
        session.Player!.GetItem(CurrencyHelpers.SoftCurrency)!.SetAmount(1000);
        Assert.Equal(["rich"], platform.Achieved);
        social.Uninitialize();
    }

    [Fact]
    public void Without_accounts_the_game_remembers_what_was_achieved_and_tells_what_comes_next()
    {
        using var game = new GameRun();
        game.EnterMap(6);
        var coins = StoryManager.Instance.Player!.GetItem(CurrencyHelpers.SoftCurrency)!;
        coins.SetAmount(10_000);
        coins.SetAmount(1);
        PopupManager.Instance.Open<PlayerAchievementsPopup>(popup => popup.Init(GameRun.States.GlobalState!.PlayerInfoController!, null));
        var shown = ((AchievementViewModel)game.Popup<PlayerAchievementsPopup>().Content.ViewModel!).Achievement;
        Assert.Equal(["Have 10,000 coins at once", "Reach level 5"], shown.Where(achievement => achievement.IsCompleted).Select(achievement => achievement.Title).Order());
        Assert.Equal((40, false, true), (shown.Find(achievement => achievement.Id == "ReachLevel15")!.Progress, shown[0].IsCompleted, shown[^1].IsCompleted));
        Assert.Equal(["6/15", "10,000/10,000"], shown.Where(achievement => achievement.Id is "ReachLevel15" or "NestEgg").Select(achievement => achievement.ProgressText));
        Assert.Empty(game.Problems);
    }

    private sealed class Desk : IHelpDesk
    {
        public event Action<int>? UnreadCountChanged
        {
            add { }
            remove { }
        }

        public event Action? InboxMessageReceived
        {
            add { }
            remove { }
        }

        public IReadOnlyDictionary<string, object> Shown { get; private set; } = new Dictionary<string, object>();

        public void Show(string page, IReadOnlyDictionary<string, object> playerData) => Shown = playerData;
    }

    private sealed class Platform : IGamesPlatform
    {
        public Action<string?, string>? Answer { get; private set; }

        public void SignIn(Action<string?, string> answer) => Answer = answer;

        public List<string> Achieved { get; } = [];

        public void ReportAchievement(string achievementId, Action<bool> answer)
        {
            Achieved.Add(achievementId);
            answer(true);
        }

        public void ShowAchievements()
        {
        }

        public void LoadAchievements(Action<IReadOnlyList<AchievementData>?> answer) => answer([new("1", "First", true, 100)]);
    }
}
