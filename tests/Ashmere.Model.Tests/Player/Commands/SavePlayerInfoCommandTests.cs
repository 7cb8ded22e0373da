namespace Ashmere.Model.Tests;

public sealed class SavePlayerInfoCommandTests
{
    [Theory]
    [InlineData(1, ProfanityStatus.Unchecked, true)]
    [InlineData(0, ProfanityStatus.Unchecked, false)] // It is a name like the first one, which nobody chose.
    [InlineData(0, ProfanityStatus.Profane, true)] // Who has to change the name needn't pay.
    public void A_new_name_costs_a_token(int tokens, ProfanityStatus status, bool isRenamed)
    {
        var game = TestGame.Start();
        game.Player.GetItem("ChangeNameToken")!.Amount = tokens;
        game.Time += 1;
        game.Run(new SavePlayerInfoCommand(
            game.Player,
            new PlayerInfoDiscovery { PlayerName = "Eve", IconId = "Fox", NameProfanityStatus = status },
            "DE",
            NameUpdateType.Changed));

        Assert.Equal(("Eve", "Fox", "DE"), (game.Player.Info!.PlayerName, game.Player.Info.IconId, game.Player.Country));
        Assert.Equal(0, game.Count("ChangeNameToken"));
        Assert.Equal(isRenamed, game.Player.LastNameChangeTimestamp == game.Time);
        Assert.Equal(isRenamed, game.Player.Blackboard.GetToggle(BlackboardModel.ToggleHasPlayerEverChangedNames));
        Assert.Equal(2, game.Platform.Calls.Count(call => call.StartsWith("DiscoveryService.SaveDiscoverable(")));
    }
}
