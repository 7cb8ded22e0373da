namespace Ashmere.Client.Tests.Quests;

using Ashmere.Client.Tests.Ui;
using Ashmere.Model;

public sealed class QuestDescriptionTests
{
    [Theory]
    [InlineData("KillEnemy", "", "Bow", 0, "GuildQuest.Q.With|3|Tank.Name|Bow.Name")]
    [InlineData("GrenadeKill", "Nest", "Bow", 0, "GuildQuest.Q.Against.With|3|Tank.Name|Nest.Name|Bow.Name")]
    [InlineData("WinBattle", "", "", 0, "GuildQuest.Q|3")]
    [InlineData("WinBattle", "Nest", "", 5, "GuildQuest.Q.Against.Level|3|Nest.Name|5")]
    [InlineData("ClearMission", "AnyRaiderBase", "Bow", 0, "GuildQuest.Q.With|3|Bow.Name")]
    [InlineData("ClearMission", "Nest", "", 0, "GuildQuest.Q.Against|3|Nest.Name")]
    [InlineData("UpgradeSafehouse", "", "", 0, "GuildQuest.Q|3|Hut.Name|3")]
    [InlineData("CompleteAllCategoryQuests", "Nest", "Bow", 0, "GuildQuest.Q|3")]
    [InlineData("killenemy", "", "", 0, "")]
    public void A_quest_names_what_it_asks_for(string hook, string mission, string card, int threshold, string text) =>
        Assert.Equal(text, QuestDescriptionHelper.GetLocalizedDescription(hook, mission, "Q", 3, card, "Hut", "Tank", threshold, new EchoTexts()));

    [Fact]
    public void A_square_that_asks_for_nothing_says_nothing() =>
        Assert.Equal("", QuestDescriptionHelper.GetLocalizedDescription(new QuestBoardRunningTask(), 0, new EchoTexts()));
}
