namespace Ashmere.Model.Tests;

using Ashmere.Model.Content;

public sealed class FeatureUnlockTests
{
    [Theory]
    [InlineData(true, "", "B", true)]
    [InlineData(true, "", "X", false)]
    [InlineData(true, "C", "B", false)]
    [InlineData(true, "C", "B C", true)]
    [InlineData(false, "", "A B", false)]
    public void Any_one_requirement_opens_a_feature(bool isOn, string boardCheckpoint, string passed, bool isOpen)
    {
        var ged = TestData.Create(ged => ged.FeatureUnlocks!.Add(new()
        {
            Id = nameof(GameFeature.FreeRoamMode),
            MasterEnabled = isOn,
            VexoBoardCheckpoint = boardCheckpoint,
            Requirement = [new() { CheckpointId = "A" }, new() { CheckpointId = "B" }],
        }));
        var player = new PlayerModel();
        foreach (var checkpoint in passed.Split(' '))
            player.Checkpoints.SetPassed(checkpoint, 1);

        Assert.Equal(isOpen, FeatureUnlock.IsEnabled(player, ged, GameFeature.FreeRoamMode));
        Assert.True(FeatureUnlock.IsEnabled(player, ged, GameFeature.Storyline));
        Assert.False(FeatureUnlock.IsEnabled(null, ged, GameFeature.Storyline));
        Assert.Equal(isOn ? 1 : 0, FeatureUnlock.GetFeatureUnlocksByCheckpoints(ged, ["B"]).Count);
    }

    [Fact]
    public void Everyone_passes_the_published_checkpoints_once()
    {
        var game = TestGame.Start();
        var raised = new List<string>();
        game.Player.Checkpoints.OnCheckpointAdded += raised.Add;
        game.Run(new InitFeatureAccessibilityCommand(game.Player));
        game.Run(new InitFeatureAccessibilityCommand(game.Player));
        Assert.Equal(["Open"], raised);
        Assert.Equal((1, game.Time), (game.Player.Checkpoints.GetAmountPassed("Open"), game.Player.Checkpoints.GetTimeStamp("Open")));
    }
}
