namespace Ashmere.Tests;

using Ashmere.Model;
using Ashmere.States;
using Ashmere.StoryEngine;
using Ashmere.UX;
using Ashmere.UX.Popup;
using Ashmere.UX.ViewModel;
using Korvane.Engine;

public sealed class QuestTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("ashmere").FullName;

    [Fact]
    public void A_finished_quest_is_collected_once_and_its_chest_opens()
    {
        using var game = new GameRun(_folder);
        game.EnterMap();
        game.EnterMap(20);
        PlayerModel player = StoryManager.Instance.Player!;
        QuestsProgressModel first = player.QuestsModel.QuestsCategoryToQuestsProgressMap["Daily"].QuestsProgress[0];
        first.Count = first.Target;
        StoryManager.Instance.Pipeline!.ExecuteCommand(new InitQuestsCommand(player));
        game.Run(1);
        Assert.Equal("1", game.Popup<MapHUD>().CarouselFeed.Owner.GetAllBelow<UiButton>().Find(button => button.Owner.Name == "questsandbattlepass")!.Owner.GetBelow<UiText>()?.Text);
        first.Count = 0;
        StateManager.Instance.ApplyStateTransition("questsandbattlepass");
        var screen = game.Popup<QuestsAndBattlePassPopup>();
        var quests = (QuestsAndBattlePassViewModel)screen.Controller.ViewModel!;
        QuestViewModel quest = quests.Categories[0].Items[0];
        quests.Event("OnQuestClaimClicked", quest, null);
        Assert.False(quest.IsClaimed);

        quest.Model.Count = quest.Model.Target;
        game.Run(1);
        game.Tap("Collect");
        Assert.True(quest.IsClaimed);
        game.Popup<RewardPopup>();
        quests.Event("OnQuestClaimClicked", quest, null);
        Assert.Empty(player.AwardedRewards); // The player's own before it is opened.
        Assert.Empty(game.Problems);
    }

    public void Dispose() => Directory.Delete(_folder, true);
}
