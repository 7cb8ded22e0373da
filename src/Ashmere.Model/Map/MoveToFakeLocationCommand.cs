/*
 * Writes the id of the fake location into the player, once two checks have passed: the checkpoint
 * RealWorldAccessed isn't reached yet, and no rally flag is being visited. Both throw before
 * anything is written, so a refused command leaves the player unchanged.
 */
namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Takes a player in the tutorial to a place that everyone plays at first.</summary>
public sealed class MoveToFakeLocationCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public string FakeLocationId = null!;

    public MoveToFakeLocationCommand() { }

    public MoveToFakeLocationCommand(PlayerModel player, string fakeLocationId)
    {
        Player = new ModelRef<PlayerModel>(player);
        FakeLocationId = fakeLocationId;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        if (player.Checkpoints.IsPassed(Checkpoint.RealWorldAccessed))
            throw new InvalidOperationException(
                "Player is past the tutorial stage, can't enter a fake location outside tutorial");
        // Flag and fake location are kept in separate fields, so without this check both could be
        // set at once.
        if (player.IsVisitingRallyFlag())
            throw new InvalidOperationException(
                $"Player is in Rally Flag {player.CurrentlyVisitedRallyFlagId}, can't enter fake location while in rally flag");
        player.CurrentlyVisitedFakeLocationId = FakeLocationId;
    }
}
