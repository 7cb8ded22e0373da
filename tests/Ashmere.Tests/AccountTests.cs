namespace Ashmere.Tests;

using Ashmere.Client.Services;
using Ashmere.Model;
using Ashmere.StoryEngine;
using Ashmere.UX;
using Ashmere.UX.Popup;
using Korvane.Engine;
using Korvane.Sdk.UX.Popup;

/// <summary>A device with an account for games, and one without.</summary>
public sealed class AccountTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("ashmere").FullName;

    public void Dispose() => GameRun.Delete(_folder);

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_a_device_with_accounts_offers_to_tie_the_game_to_one(bool hasAccounts)
    {
        using var game = new GameRun(_folder);
        var platform = new Platform();
        if (hasAccounts)
            game.World.Use<OutsideServices>().Games = platform;
        game.EnterMap(5);
        PlayerModel player = StoryManager.Instance.Player!;
        SocialController social = GameRun.States.GlobalState!.SocialController!;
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

    private sealed class Platform : IGamesPlatform
    {
        public Action<string?, string>? Answer { get; private set; }

        public void SignIn(Action<string?, string> answer) => Answer = answer;

        public void ReportAchievement(string achievementId, Action<bool> answer) => answer(true);

        public void ShowAchievements()
        {
        }

        public void LoadAchievements(Action<IReadOnlyList<AchievementData>?> answer) => answer([new("1", "First", true, 100)]);
    }
}
