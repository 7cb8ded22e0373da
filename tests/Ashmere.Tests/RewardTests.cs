namespace Ashmere.Tests;

using Ashmere.Model;
using Ashmere.Model.Content;
using Ashmere.StoryEngine;
using Ashmere.UX.Popup;
using Korvane.Engine;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.UX.Popup;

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

        // The next start tells of them. The first one is the player's before it is opened, and there the game ends again.
        using (var game = new GameRun(_folder))
        {
            game.Popup<WarningPopup>();
            game.Run(1);
            game.Tap("Collect");
            game.Popup<RewardPopup>();
            Assert.Equal(2, Player.AwardedRewards.Count);
            game.Run(1);
        }

        using (var game = new GameRun(_folder))
        {
            game.Popup<WarningPopup>();
            game.Run(1);
            game.Tap("Collect");
            var popup = game.Popup<RewardPopup>();
            Open(game, popup, "1 more");
            Open(game, popup, "Done");
            game.Until(() => GameRun.IsOnMap && !PopupManager.Instance.IsOpen(popup));
            Assert.Empty(Player.AwardedRewards);
            Assert.True(Player.GetItemAmount("SoftCurrency") > coins);
            Assert.Empty(game.Problems);
        }
    }

    public void Dispose() => GameRun.Delete(_folder);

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
