namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Stops the clock of free roam while a tutorial runs.</summary>
public sealed class PauseFreeRoamCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    public PauseFreeRoamCommand() { }

    public PauseFreeRoamCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        if (!player.IsFreeRoaming
            || player.IsFreeRoamPaused // A second pause would lose the time since the first.
            || !player.StoryProgress.HasOngoingTutorial()
            || !FeatureUnlock.IsEnabled(player, context.GetGed(), GameFeature.FreeRoamMode))
            return;
        player.IsFreeRoamPaused = true;
        player.FreeRoamPauseStartedTimestamp = context.Time;
    }
}
